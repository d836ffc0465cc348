using static Quellin.Game.HttpLoginAdsModel;

namespace Quellin.Game;

/// <summary>How a show of a film has ended.</summary>
public enum ShowResult { Failed, Skipped, Finished }

/// <summary>Whether there is a film for a place.</summary>
public enum PlacementState { Ready, NotAvailable, Disabled, Waiting, NoFill }

/// <summary>Films that bring chips. The server says where, how often and what for, and pays.</summary>
public interface IAdsService
{
    /// <summary>No view is left today, wherever.</summary>
    bool IsCompleted { get; }

    /// <param name="consent">The player's data may be shared. Nothing shares it here.</param>
    void Start(bool consent);

    void Init(HttpLoginAdsModel? model);

    /// <summary>A film may be shown there now, whatever was seen elsewhere.</summary>
    bool CheckPlacementLimit(PlacementId id);

    /// <summary>The same, but the day's total may forbid it.</summary>
    bool CheckLimit(PlacementId id);

    /// <summary>There is a film for that place.</summary>
    bool CheckState(PlacementId id);

    void Show(PlacementId id, bool ignoreLimit, Action<ShowResult, PlacementState>? callback);

    string GetPlacementId(PlacementId id);

    AdsPlacementData? GetPlacementData(PlacementId id);

    /// <summary>The message of the game that offers films knows best how many are left.</summary>
    void InitInboxPlacement(InboxMessageDataModel message);
}
