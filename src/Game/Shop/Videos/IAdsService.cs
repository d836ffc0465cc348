using static Quellin.Game.HttpLoginAdsModel;

namespace Quellin.Game;

/// <summary>The result of showing a rewarded video.</summary>
public enum ShowResult { Failed, Skipped, Finished }

/// <summary>Whether a place has a video to show.</summary>
public enum PlacementState { Ready, NotAvailable, Disabled, Waiting, NoFill }

/// <summary>Rewarded videos. The server decides where and how often they are offered, and pays the rewards.</summary>
public interface IAdsService
{
    /// <summary>True if no views are left today, at any place.</summary>
    bool IsCompleted { get; }

    /// <param name="consent">Whether the player's data may be shared. This implementation never shares it.</param>
    void Start(bool consent);

    void Init(HttpLoginAdsModel? model);

    /// <summary>Whether this place has views left, regardless of those at other places.</summary>
    bool CheckPlacementLimit(PlacementId id);

    /// <summary>Like <see cref="CheckPlacementLimit"/>, but the limit for all places together counts, too.</summary>
    bool CheckLimit(PlacementId id);

    /// <summary>Whether there is a video for this place.</summary>
    bool CheckState(PlacementId id);

    void Show(PlacementId id, bool ignoreLimit, Action<ShowResult, PlacementState>? callback);

    string GetPlacementId(PlacementId id);

    AdsPlacementData? GetPlacementData(PlacementId id);

    /// <summary>Takes the number of remaining views from the inbox message that offers them.</summary>
    void InitInboxPlacement(InboxMessageDataModel message);
}
