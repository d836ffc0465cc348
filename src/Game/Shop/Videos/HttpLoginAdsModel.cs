namespace Quellin.Game;

/// <summary>The places in the game where a player can watch rewarded videos.</summary>
public enum PlacementId { None, DailyBonus, LobbyButton, SuggestionPopup, InboxButton, BuyCoins, SuggestionProgress, SpecialRoom }

/// <summary>The rewarded videos that a player may watch today, by the names in the login response.</summary>
public sealed class HttpLoginAdsModel
{
    [Lenient] public AdsPlacementDataWrapper? placement_data { get; set; }
    [Lenient] public AdsCompletedData? completed_data { get; set; }

    public sealed class AdsPlacementDataWrapper
    {
        [Lenient] public AdsPlacementData? lobby { get; set; }
        [Lenient] public AdsPlacementData? buycoins { get; set; }
        [Lenient] public AdsPlacementData? dailybonus { get; set; }
        [Lenient] public AdsPlacementData? inbox { get; set; }
        [Lenient] public AdsPlacementData? popup { get; set; }
        [Lenient] public AdsPlacementData? progress { get; set; }
        [Lenient] public AdsPlacementData? rooms { get; set; }
    }

    public sealed class AdsPlacementData
    {
        [Lenient] public string? name { get; set; }

        /// <summary>The reward of each view, if they differ.</summary>
        [Lenient] public int[]? rewards { get; set; }

        [Lenient] public int reward { get; set; }

        /// <summary>The daily limit of views, the remaining ones, and those that were used.</summary>
        [Lenient] public int limit { get; set; }
        [Lenient] public int left { get; set; }
        [Lenient] public int claim { get; set; }

        [Lenient] public bool show { get; set; }

        /// <summary>Chips for the next view.</summary>
        public int NextReward => rewards is { Length: > 0 } ? rewards[Math.Clamp(claim, 0, rewards.Length - 1)] : reward;

        /// <summary>True if a series of videos has been started but not finished.</summary>
        public bool HasProgress() => claim > 0 && claim < limit;
    }

    /// <summary>The totals of all places.</summary>
    public sealed class AdsCompletedData
    {
        [Lenient] public int limit { get; set; }
        [Lenient] public int left { get; set; }
        [Lenient] public int claim { get; set; }
        [Lenient] public bool completed { get; set; }

        public void View()
        {
            left--;
            claim++;
            completed = left <= 0;
        }
    }
}
