using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>What the button of a message does.</summary>
public enum InboxActionType { Default, None, Collect, PlayNow, Store, Invite, Like, Go, BuyNow, TreasureHunt, BuyFeature, Subscribe, Watch }

/// <summary>A message from a player or from the game. The properties have the names of the JSON response.</summary>
public sealed class InboxMessageDataModel : IInboxItem
{
    const int SystemAccounts = 10; // the ids from 1 on

    public string? id { get; set; }
    public string? message { get; set; }
    public int is_read { get; set; }
    public string? create_date { get; set; }
    public LoginPlatform friend_platform { get; set; }
    public long friend_platform_uid { get; set; }

    /// <summary>In the list of messages it is the other player, in a conversation the author.</summary>
    public long friend_uid { get; set; }

    public InboxMessagesParamsModel? parameters { get; set; }
    public string? campaign_id { get; set; }

    public bool IsRead => is_read == 1;
    public bool IsUnread => is_read == 0;
    public bool IsSystemMessage => friend_uid is >= 1 and <= SystemAccounts;
    public string FullName => parameters == null ? "" : $"{parameters.first_name} {parameters.last_name}".Trim();
    public bool HasImage => GetImage() != "";

    public string GetImage() => parameters?.image?.Image1280 ?? "";

    public string GetMessageLink() => GetMessageType() == InboxActionType.Go ? parameters!.link ?? "" : "";

    public long GetGiftAmount() => GetMessageType() == InboxActionType.Collect ? parameters!.gift : 0;

    public InboxActionType GetMessageType()
    {
        if (!IsSystemMessage) return InboxActionType.Default;
        if (parameters == null) return InboxActionType.None;
        if (parameters.gift > 0) return InboxActionType.Collect;
        return parameters.button switch
        {
            SystemMessageButtonConstants.PlayNow => InboxActionType.PlayNow,
            SystemMessageButtonConstants.BuyCoins => InboxActionType.Store,
            SystemMessageButtonConstants.InviteFriends => InboxActionType.Invite,
            SystemMessageButtonConstants.FanPage => InboxActionType.Like,
            SystemMessageButtonConstants.Go => InboxActionType.Go,
            SystemMessageButtonConstants.BuyFeatures => InboxActionType.BuyFeature,
            SystemMessageButtonConstants.TreasureHunt => InboxActionType.TreasureHunt,
            SystemMessageButtonConstants.Subscribe => InboxActionType.Subscribe,
            SystemMessageButtonConstants.Watch => InboxActionType.Watch,
            _ when parameters is { buy_item_ios.Length: > 0 } or { buy_item_android.Length: > 0 } => InboxActionType.BuyNow,
            _ => InboxActionType.None,
        };
    }

    /// <summary>The id of the product that an offer sells; empty for other messages.</summary>
    public string GetProductID(DeviceType deviceType) => GetMessageType() != InboxActionType.BuyNow ? "" : deviceType switch
    {
        DeviceType.Android => parameters!.buy_item_android ?? "",
        DeviceType.iPad or DeviceType.iPhone => parameters!.buy_item_ios ?? "",
        _ => "",
    };

    /// <summary>The extra amount of an offer; empty if it was claimed already, and null for other messages.</summary>
    public string? GetExtraChips() => GetExtra(parameters?.buy_item_chips);

    /// <inheritdoc cref="GetExtraChips"/>
    public string? GetExtraCash() => GetExtra(parameters?.buy_item_cash);

    string? GetExtra(string? amount) =>
        GetMessageType() != InboxActionType.BuyNow ? null : parameters!.buy_item_chips_claimed ? "" : amount;
}

public sealed class InboxMessagesParamsModel
{
    public string? first_name { get; set; }
    public string? last_name { get; set; }
    public string? button { get; set; }
    public string? link { get; set; }
    public int gift { get; set; }
    public string? buy_item_ios { get; set; }
    public string? buy_item_android { get; set; }
    public string? buy_item_chips { get; set; }
    public string? buy_item_cash { get; set; }
    public bool buy_item_chips_claimed { get; set; }
    public int feature_chip_price { get; set; }
    public int feature_cash_price { get; set; }
    public int feature_items_claimed { get; set; }

    /// <summary>The reward of a rewarded video, the number of views that the message allows, and the number of those used.</summary>
    public string? coins { get; set; }
    public string? limit { get; set; }
    public int claimed { get; set; }

    public InboxMessagesImagesModel? image { get; set; }
}

public sealed class InboxMessagesImagesModel
{
    public string? Image1280 { get; set; }
}
