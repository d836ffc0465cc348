/*
 * Supplies sample tracking calls, each paired with the JSON members that it should produce. Make
 * builds the list from the constants above it through one JsonTrackCallFactory. All inputs are
 * fixed, so two lists made separately serialise to the same text; StorageTests relies on this when
 * it stores one list and compares what is loaded with a second one. A new kind of call belongs
 * here together with its members, and it needs the fixed time, or the two lists would differ.
 */
namespace Quellin.Halvex.Services.Tests;

using Quellin.Halvex.Web;

/// <summary>A call of each kind, with the members that the tracking service expects. The time of all calls is one second after the start of 1970.</summary>
static class TrackCalls
{
    /// <summary>
    /// Times are written as whole seconds since 1970, so this one becomes 1 and a second later
    /// becomes 2. A fixed time also keeps the current clock out of the expected text.
    /// </summary>
    static readonly DateTime t = DateTime.UnixEpoch.AddSeconds(1);
    /// <summary>
    /// The form of the id depends on the member: lists such as toHvidList and members such as
    /// connectedHvid hold the text "42", while sendPrimaryHvid and overrideFromHvid hold the number
    /// 42.
    /// </summary>
    static readonly Hvid user = new(42);
    /// <summary>
    /// Of the five parts, k, c and g appear in the JSON as kingdom, class and genus. In LogMessage
    /// the same parts become overrideKingdom, overrideClass and overrideGenus.
    /// </summary>
    static readonly Taxonomy kind = new("k", null, "c", "", "g");
    /// <summary>
    /// Builds the calls without a client or a session, so the list can be made without a server.
    /// </summary>
    static readonly JsonTrackCallFactory track = new();

    /// <summary>
    /// Some values change on the way into JSON. A NaN amount becomes null, because JSON has no such
    /// number. Enum values turn into text such as mem_usage for MemUsage, or into numbers such as 1
    /// for Snid.Facebook, although overrideSnid holds that number as text, and ageMax does the same
    /// with 30. In LogSession the start and the active time are both t and the end is one second
    /// later, which gives 1, 1 and 2. LogMessage gets its clientDeviceTs from overrideFromTime. A
    /// null value stays as null in LogCount and LogMilestone.
    /// </summary>
    public static IReadOnlyList<(JsonTrackCall Call, string Members)> Make() =>
    [
        (track.LogCount("x|,\"\n$(y)", null, kind, "a", null, 0.5, t),
            """{"counter":"x|,\"\n$(y)","clientDeviceTs":1,"value":null,"attribute":"a","sampleRate":0.5,"kingdom":"k","class":"c","genus":"g"}"""),
        (track.LogCountDetail(["a", null], [7], clientDeviceTs: t), """{"clientDeviceTs":1,"string1":"a","string2":null,"number1":7}"""),
        (track.LogPerf(PerfMetric.MemUsage, 3, clientDeviceTs: t), """{"clientDeviceTs":1,"metric":"mem_usage","value":3}"""),
        (track.LogLanguage("en", isChanged: true, clientDeviceTs: t), """{"language":"en","clientDeviceTs":1,"isChanged":true}"""),
        (track.LogNumFriends(NumFriendsMetric.NumSnFriends, 4, clientDeviceTs: t), """{"metric":"num_sn_friends","numFriends":4,"clientDeviceTs":1}"""),
        (track.LogAppFriend(AppFriendAction.Add, null, [user], clientDeviceTs: t), """{"friendHvidList":["42"],"action":"add","clientDeviceTs":1}"""),
        (track.LogDemographic(3, "a", "b", "", Gender.Female, null, "en", "z", 30, birthdate: new(1990, 3, 5), ip: "i", emailStatus: true, clientDeviceTs: t),
            """{"age":3,"firstName":"a","lastName":"b","userName":"","gender":"female","email":null,"locale":"en","timezone":"z","clientDeviceTs":1,"""
            + """ "ageMax":"30","ip":"<ip>","emailStatus":true,"birthdate":"1990-03-05"}"""),
        (track.LogAuth("f", t, ssoStatus: true, connectedSnid: Snid.HalvexStudio, connectedHvid: user, sessionId: "s", clientDeviceTs: t),
            """{"clientDeviceTs":1,"authFlow":"f","authTime":1,"ssoStatus":"true","connectedSnid":48,"connectedHvid":"42","sessionId":"s"}"""),
        (track.LogAssociate("a", "b", value2: 5, clientDeviceTs: t, overrideSnid: Snid.Facebook, hvid: user),
            """{"attribute":"a","value1":"b","clientDeviceTs":1,"value2":5,"overrideSnid":"1","hvid":42}"""),
        (track.LogVisit(true, fromHvid: user, fromSnid: Snid.Facebook, fromTs: t, clientDeviceTs: t),
            """{"clientDeviceTs":1,"isActive":true,"fromHvid":"42","fromSnid":1,"fromTs":1}"""),
        (track.LogVisitSendKey("k", clientDeviceTs: t), """{"clientDeviceTs":1,"sendKey":"k"}"""),
        (track.LogSession(t, t.AddSeconds(1), t, clientDeviceTs: t), """{"startTs":1,"endTs":2,"clientDeviceTs":1,"activeTime":1}"""),
        (track.LogInstall("c", "k", null, 9, t), """{"channel":"c","clientDeviceTs":1,"externalSendId":9,"sendKey":"k"}"""),
        (track.LogInstallSendKey("k", clientDeviceTs: t), """{"sendKey":"k","clientDeviceTs":1}"""),
        (track.LogPreInstall(kind, t), """{"clientDeviceTs":1,"kingdom":"k","class":"c","genus":"g"}"""),
        (track.LogPreinstallSendkey("k", clientDeviceTs: t), """{"sendKey":"k","clientDeviceTs":1}"""),
        (track.LogUninstall(t), """{"clientDeviceTs":1}"""),
        (track.LogSocial("a", [user], amount: 2, targetClientId: ClientId.PC, clientDeviceTs: t),
            """{"action":"a","targetHvidList":["42"],"clientDeviceTs":1,"amount":2,"targetClientId":273}"""),
        (track.LogSocialNetworkTransition(Snid.Facebook, user, t), """{"clientDeviceTs":1,"value2":1,"value3":"42"}"""),
        (track.LogMilestone("m", null, t), """{"milestone":"m","value":null,"clientDeviceTs":1}"""),
        (track.LogLevel(3, t), """{"level":3,"clientDeviceTs":1}"""),
        (track.LogGoodsPurchase("n", GoodsType.Durable, GoodsSubtype.Perpetual, null, 1.5,
            currency1: "c", value2: 2, sampleRate: 1, itemCode: "i", clientDeviceTs: t),
            """{"goodsName":"n","goodsType":"durable","goodsSubType":"perpetual","clientDeviceTs":1,"amount1":1.5,"currency1":"c","sampleRate":1,"value2":2,"itemCode":"i"}"""),
        (track.LogGoodsUse("n", GoodsType.Consumable, GoodsSubtype.Null, useType: "u", clientDeviceTs: t),
            """{"goodsName":"n","goodsType":"consumable","goodsSubType":"null","clientDeviceTs":1,"useType":"u"}"""),
        (track.LogEconomy(double.NaN, "c", amount2: 3, totalAmount: 4, clientDeviceTs: t),
            """{"amount1":null,"currency1":"c","clientDeviceTs":1,"totalAmount":4,"amount2":3}"""),
        (track.LogPayment(499, "EUR", Provider.PaypalEco, "id", kingdom: "k", amount2: 1, clientDeviceTs: t),
            """{"amount1":499,"currency1":"EUR","provider":"paypal_eco","clientDeviceTs":1,"transId":"id","kingdom":"k","amount2":1}"""),
        (track.LogUserAgent("u", os: "o", clientDeviceTs: t), """{"userAgent":"u","clientDeviceTs":1,"os":"o"}"""),
        (track.LogMessage([user], "c", "k", overrideKey2: "2", overrideFromTime: t, overrideTaxonomy: kind, status: "s"),
            """{"toHvidList":["42"],"channel":"c","clientDeviceTs":1,"sendKey":"k","overrideKey2":"2","status":"s","overrideKingdom":"k","overrideClass":"c","overrideGenus":"g"}"""),
        (track.LogMessageClickSendKey("k", "1", sendPrimarySnid: Snid.Facebook, sendPrimaryHvid: user, clientDeviceTs: t),
            """{"sendKey":"k","clientDeviceTs":1,"clickType1":"1","sendPrimarySn":1,"sendPrimaryHvid":42}"""),
        (track.LogMessageClick("k", "c", overrideKey1: "1", clickType3: "3", overrideFromHvid: user, clientDeviceTs: t),
            """{"clientDeviceTs":1,"sendKey":"k","overrideChannel":"c","overrideKey1":"1","clickType3":"3","overrideFromHvid":42}"""),
        (track.LogMessageSendKey("k", "s", [user], t), """{"sendKey":"k","status":"s","clientDeviceTs":1,"toHvidList":["42"]}""")
    ];
}
