using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Where in the game a purchase began, as reports name it.</summary>
public sealed class PurchaseCategory
{
    readonly string category;

    PurchaseCategory(string category) => this.category = category;

    public static PurchaseCategory Lobby { get; } = new("lobby");
    public static PurchaseCategory Room { get; } = new("room");
    public static PurchaseCategory Table { get; } = new("table");
    public static PurchaseCategory Inbox { get; } = new("inbox");

    public override string ToString() => category;
}

/// <summary>The button or the reason that began a purchase, as reports name it.</summary>
public sealed class PurchaseType
{
    readonly string type;

    PurchaseType(string type) => this.type = type;

    public static PurchaseType CoinButton { get; } = new("coin_button");
    public static PurchaseType CashButton { get; } = new("cash_button");
    public static PurchaseType ShopButton { get; } = new("shop");
    public static PurchaseType BuyFeatures { get; } = new("buy_features");
    public static PurchaseType NotEnough { get; } = new("not_enough");
    public static PurchaseType SpecialOffer { get; } = new("special_offer");
    public static PurchaseType AutoTheme { get; } = new("auto_theme");
    public static PurchaseType TableColor { get; } = new("table_color");
    public static PurchaseType Emoji { get; } = new("emoji");
    public static PurchaseType RemainingCards { get; } = new("remaining_cards");
    public static PurchaseType BuyForOthers { get; } = new("buy_for_others");
    public static PurchaseType InboxDirect { get; } = new("direct");
    public static PurchaseType Kick { get; } = new("kick");

    public override string ToString() => type;
}

/// <summary>Why the shop is opened. Reports of purchases there contain this.</summary>
/// <param name="RoomId">0 for none.</param>
public readonly record struct PurchaseEventData(PurchaseCategory? Category, PurchaseType? Type, int RoomId = 0,
    RoomType RoomType = default);
