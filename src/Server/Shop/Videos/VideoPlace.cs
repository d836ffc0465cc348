namespace Quellin.Server;

/// <summary>A place in the game where a player can watch rewarded videos.</summary>
/// <param name="Key">Its name in the login response.</param>
/// <param name="Name">Its name in the game's requests for a video.</param>
/// <param name="Limit">The daily limit of views.</param>
/// <param name="Rewards">The reward of each view. The last one is repeated.</param>
sealed record VideoPlace(string Key, string Name, int Limit, params int[] Rewards)
{
    public static readonly VideoPlace DailyBonus = new("dailybonus", "rewarded_dailybonus", 1, 0);
    public static readonly VideoPlace Inbox = new("inbox", "rewarded_inboxbutton", 3, 300);
    public static readonly VideoPlace BuyCoins = new("buycoins", "rewarded_buycoins", 5, 250);
    public static readonly VideoPlace Popup = new("popup", "rewarded_suggestion_popup", 2, 500);
    public static readonly VideoPlace Rooms = new("rooms", "rewarded_specialrooms", 5, 100, 150, 250, 400, 600);

    public static readonly IReadOnlyList<VideoPlace> All =
    [
        new("lobby", "rewarded_lobbybutton", 5, 250), BuyCoins, DailyBonus, Inbox, Popup,
        new("progress", "rewarded_suggestion_progress", 4, 250), Rooms
    ];

    /// <param name="view">Counts from 0.</param>
    public int RewardOf(int view) => Rewards[Math.Min(view, Rewards.Length - 1)];

    /// <summary>True if the limit for all places together applies. A series in the rooms may be finished in any case.</summary>
    public bool HeedsTotal(int views) => this == BuyCoins || this == Popup || this == DailyBonus || (this == Rooms && views == 0);
}
