using Quellin.Engine;
using Quellin.Framework;
using static Quellin.Game.HttpLoginAdsModel;
using static Quellin.Game.PlacementId;

namespace Quellin.Game;

/// <summary>The services that every place with rewarded videos needs.</summary>
public sealed record AdsTools(IAdsService Service, PopupManager Popups, OpenShopSignal OpenShop, GameModel Game, IKeltraLogger Logger);

/// <summary>Offers rewarded videos at one place in the game. Its callbacks are dropped when that place is closed.</summary>
public sealed class EngineAds(PlacementId id, Node owner, AdsTools tools)
{
    Action? onSuccess, onSkip, onFail;

    /// <summary>Raised when a video has ended, whatever the result.</summary>
    public event Action? AdViewEvent;

    public bool IsCompleted => tools.Service.IsCompleted;

    bool InvitesAgain => id is LobbyButton or InboxButton or BuyCoins;
    bool InvitesBeyondTotal => id is LobbyButton or InboxButton;
    bool LeadsToShop => id is LobbyButton or SpecialRoom;

    public AdsPlacementData? GetData() => tools.Service.GetPlacementData(id);

    public bool HasPlacement() => tools.Service.CheckLimit(id);

    public bool CheckState() => tools.Service.CheckState(id);

    /// <summary>Whether this place has views left, regardless of those at other places.</summary>
    public bool CheckPlacementLimit() => tools.Service.CheckPlacementLimit(id);

    /// <param name="onSkip">If it is null, a skipped video counts as failed.</param>
    /// <param name="ignoreLimit">True to ignore the limit for all places together.</param>
    public void Show(Action? onSuccess = null, Action? onSkip = null, Action? onFail = null, bool ignoreLimit = false)
    {
        this.onSuccess = onSuccess;
        this.onSkip = onSkip;
        this.onFail = onFail;
        if (!Start(ignoreLimit)) onFail?.Invoke();
    }

    /// <summary>Offers the next video, if there is one.</summary>
    public void ShowSecondaryPopup()
    {
        bool mayWatch = (InvitesBeyondTotal && GetData() is { left: > 0 }) || HasPlacement();
        if (!mayWatch) ShowDailyLimitPopup();
        else if (InvitesAgain)
        {
            new SecondaryPopup(GetData()?.reward ?? 0, () =>
            {
                if (!Start(InvitesBeyondTotal)) ShowDailyLimitPopup();
            }).Show(tools.Popups);
        }
    }

    /// <summary>Sends the player to the shop, which may have a video when this place has none.</summary>
    public void ShowDailyLimitPopup()
    {
        bool isThere = tools.Popups.Contains<DailyLimitPopup>(); // the place where the video was started may show it, too
        if (LeadsToShop && !isThere && tools.Service.CheckLimit(BuyCoins)) new DailyLimitPopup(OpenShop).Show(tools.Popups);
    }

    bool Start(bool ignoreLimit)
    {
        if (!ignoreLimit && !HasPlacement()) return false;
        owner.Touchable = false; // a popup must not be closed while its video is requested
        tools.Service.Show(id, ignoreLimit, OnResult);
        return true;
    }

    void OnResult(ShowResult result, PlacementState state)
    {
        tools.Logger.D($"[Ads] Video {Describe(result)}: {tools.Service.GetPlacementId(id)}");
        if (owner.Gone) return;
        owner.Touchable = true;
        if (result == ShowResult.Failed) TellOfFailure(state);
        if (result == ShowResult.Skipped && onSkip != null) onSkip();
        else if (result == ShowResult.Finished)
        {
            ShowSecondaryPopup();
            onSuccess?.Invoke();
        }
        else onFail?.Invoke();
        AdViewEvent?.Invoke();
    }

    static string Describe(ShowResult result) => result switch
    {
        ShowResult.Failed => "failed to show",
        ShowResult.Skipped => "was skipped",
        ShowResult.Finished => "completed",
    };

    void TellOfFailure(PlacementState state)
    {
        bool isLackingVideos = state is PlacementState.Waiting or PlacementState.NoFill;
        string reason = isLackingVideos ? "There is no available video at the moment." : "Unexpected error.";
        new MessagePopup("SORRY", $"{reason}\nPlease try again later.", "CLOSE")
        {
            Priority = owner is Popup ? PopupPriority.IMMEDIATE : PopupPriority.NORMAL, // the popup returns afterwards
            ClosesWithScene = true
        }.Show(tools.Popups);
    }

    void OpenShop()
    {
        var origin = new PurchaseEventData(PurchaseCategory.Lobby, PurchaseType.NotEnough, tools.Game.RoomId, tools.Game.GetRoomType());
        tools.OpenShop.Dispatch(ShopController.Panel.Coin, ShopController.Trigger.AdsDailyLimitPopup, origin);
    }
}
