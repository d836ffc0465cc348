/*
 * Sends the game's reports to the tracking packages: counters go through Count to packages.Track,
 * sign-ins and new levels to packages.Analytics. Initialize starts the packages, and a report is
 * dropped without an error while its package is null. IsFirstTime, which the funnel shares, keeps
 * in the preferences what has been reported for a player.
 */
using System.Globalization;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Halvex.Services;
using Quellin.Halvex.Web;
using Quellin.Protocol;

namespace Quellin.Game;

public sealed partial class HTrackManager(TrackingPackages packages, Preferences preferences, UserModel userModel, GameModel gameModel,
    HalvexModel halvexModel, BuildInfo build, IAttributionLayer attribution, IKeltraLogger logger) : IHTrackManager
{
    string GameId => gameModel.gameId.ToString(CultureInfo.InvariantCulture);

    public void Initialize() => packages.Start();

    public void OnUserAuthenticated(LoginPlatform platform)
    {
        // Returns before IsFirstTime, so the association isn't marked as done and can still be
        // reported at a later sign-in. The models must already hold the signed-in user, because
        // the demographic data and the preference's key come from them.
        if (packages.Analytics is not { } analytics) return;
        packages.SetDemographic(new()
        {
            Email = userModel.email,
            FirstName = userModel.user.first_name,
            LastName = userModel.user.last_name,
            Locale = userModel.locale,
            UserName = "",
            Ip = halvexModel.ExternalIp
        });
        analytics.OnUserAuthenticated(Snid.HalvexStudio);
        if (IsFirstTime("Associated")) Associate(platform);
    }

    public void OnLevelUp(string level) => packages.Analytics?.OnLevelUp(level);

    public void LogGameStart(long chipChange, Taxonomy taxonomy) => Count("game_start", chipChange, taxonomy, GameId);
    public void LogGameEnd(long chipChange, Taxonomy taxonomy) => Count("game_end", chipChange, taxonomy, GameId);
    public void LogTutorialFunnel(string uniqueId, Taxonomy taxonomy) => Count("tutorial_funnel", null, taxonomy, uniqueId);
    public void LogTreasureHunt(Taxonomy taxonomy, string? eventId, int? price) => Count("treasure_hunt", price, taxonomy, eventId);
    public void LogPurchase(int amount, Taxonomy details, string price) => Count("purchase", amount, details, price);

    public void LogAdsReward(AdsPayload payload) =>
        Count("ad_monetization", null, new("rewarded", payload.Phylum, payload.Placement, "engine_ads"), payload.UniqueIdentifier);

    public void LogPing() => Count("ping", 1, new(BuildInfo.BuildNumber, build.DeviceUID, ReadAttributionId()));

    /// <summary>Reports the network with which the player signs in on this device.</summary>
    void Associate(LoginPlatform platform)
    {
        // The loading step's key contains the uid, so it can't be counted until the player is
        // known.
        LogLoadingFunnel();
        // Any platform other than FACEBOOK is reported as anonymous.
        var network = platform == LoginPlatform.FACEBOOK ? Snid.Facebook : Snid.Anonymous;
        packages.Track?.LogAssociate("snuid_device_mapping", build.DeviceUID, value2: (int)network, value3: userModel.user.longUID,
            value4: DeviceInfo.AndroidId, hvid: new Hvid(halvexModel.Hvid));
    }

    string ReadAttributionId()
    {
        // Reading the id can throw. The ping is then sent with an empty id instead of being lost.
        try { return attribution.Id; }
        catch (Exception fault)
        {
            logger.W("The attribution layer has no id.", fault);
            return "";
        }
    }

    void Count(string counter, long? value, Taxonomy taxonomy, string? attribute = null) =>
        packages.Track?.LogCount(counter, value, taxonomy, attribute);

    /// <summary>Once for each player on this computer.</summary>
    bool IsFirstTime(string what)
    {
        // For uid 42 the lobby step has the key "LobbyFunnel_42". The first call sets it to 1 and
        // returns true, and later calls return false. Because asking also marks, don't call this
        // just to look. With another key format, old steps would count as new.
        string key = $"{what}_{userModel.user.uid}";
        if (preferences.Get(key, 0) == 1) return false;
        preferences.Set(key, 1);
        return true;
    }
}
