/*
 * Connects the map with the server's signals, the run's data, the shop and the other scenes.
 * OnRegister passes some of the view's events straight on as requests and gives the others to
 * handlers here, while the responses update the model first and then the view. A step that is
 * played goes out through JoinStep, StepJoined opens the search under a time limit, and
 * TableJoined ends that limit and changes to the game. Leaving sends LeaveRoom, and the lobby
 * follows when RoomLeft arrives.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Takes the player from the map to the games of his run, and out of the event.</summary>
public sealed class TreasureHuntMediator(TreasureHuntView view, TreasureHuntModel hunt, HuntSignals signals, UserModel userModel,
    KeltraDirector director, PopupManager popups, IAudioManager audio, INotificationService notifications, IHTrackManager track) : Mediator
{
    const float LongestSearch = 30;

    /// <summary>
    /// The time limit of the current search. It is killed when a table is joined, the player
    /// cancels or a new search begins; otherwise GiveUpSearch would still run after the search had
    /// ended.
    /// </summary>
    Motion? searchLimit;

    protected override void OnRegister()
    {
        view.StartClicked += OnStartButtonClick;
        view.StepClicked += signals.JoinStep.Dispatch;
        view.SearchCancelled += OnSearchCancelled;
        view.LeaveClicked += OnLeaveButtonClick;
        view.EventEnded += OnEventEnded;
        view.ChestEnded += signals.ChestEnd.Dispatch;
        view.BuyClicked += panel =>
            OpenShop(panel, PurchaseCategory.Lobby, ShopController.Trigger.LobbyScreenBuyCoinsButton, PurchaseType.CoinButton);
        view.BuyLivesClicked += BuyLives;
        // The popup receives the callback that cancels the offer, so giving up the run takes the
        // same way through BuyLives as a purchase.
        view.RunDeclined += () => PopupExit.FromRun(() => BuyLives(BuyLivesRequest.Cancel)).Show(popups);
        Listen(signals.StepJoined, OnJoinStepSignal);
        Listen(signals.StepAnswered, OnStepAnswered);
        // This signal and the next one have the same effect: from then on the search can't be
        // cancelled.
        Listen(signals.OpponentsFound, _ => view.OnOpponentsFound());
        Listen(signals.Ready, _ => view.OnOpponentsFound());
        Listen(signals.TableJoined, OnJoinTable);
        Listen(signals.ChestEnded, view.OnChestEnd);
        Listen(signals.LivesBought, view.OnLivesBought);
        Listen(signals.EventUpdated, _ => view.ShowTime());
        Listen(signals.BalanceChanged, (_, _) => view.UpdateWallet());
        Listen(signals.RoomLeft, _ => GoToLobby());
        Listen(signals.BackButton, OnBackButton);
        Listen(signals.LoggedIn, OnLoginSuccess);
    }

    [SceneEvent(QuellinScenes.TreasureHuntScene, SceneEventType.Loaded)]
    public void OnSceneLoaded() => view.Initialize();

    [SceneEvent(QuellinScenes.TreasureHuntScene, SceneEventType.Shown)]
    public void OnSceneShown()
    {
        if (audio.Music == null) audio.PlayMusic();
        view.OnShown();
        // A player who came back for lack of coins is led to the shop, unless lives have to be
        // offered; view.OnShown may have opened that offer just before.
        bool lacksCoins = director.ConsumeParameter<LeaveType>("LeaveType") == LeaveType.INSUFFICIENT_COINS;
        if (lacksCoins && !hunt.CheckRefillLives()) OpenShopForLack(ShopController.Panel.Coin, PurchaseCategory.Lobby);
    }

    void OnStartButtonClick()
    {
        // Having exactly the fee is enough. BeginRun plays the start animation first, and the
        // request for step 1 goes out at its end.
        if (userModel.user.chips < hunt.EntranceFee) OpenShopForLack(ShopController.Panel.Coin, PurchaseCategory.Room);
        else view.BeginRun();
    }

    void OnJoinStepSignal(JoinStepResponse answer)
    {
        // This must be read before BeginRun sets HasStarted. When step 1 is played again after a
        // lost life, HasStarted is true, so the run isn't set up or logged a second time.
        bool isNewRun = hunt.User.CurrentStep == 1 && !hunt.HasStarted;
        // The model is filled before the view is told, because the view then reads the lives and
        // the next chest from it.
        if (isNewRun) BeginRun(answer);
        view.OnJoinStep(isNewRun);
        searchLimit?.Kill();
        searchLimit = view.After(LongestSearch, GiveUpSearch);
    }

    void BeginRun(JoinStepResponse answer)
    {
        // The id has to exist before the entrance is logged with it; ReportEnd uses the same one
        // later, which ties the two entries together.
        hunt.GenerateUniqueId(userModel.user.uid ?? "");
        track.LogTreasureHunt(new("entrance", Family: "coin", Genus: HTrackHelper.getGenus(userModel, 0)), hunt.UniqueSessionId,
            (int)hunt.EntranceFee);
        hunt.User.RemainingLife = TreasureHuntModel.StartLives;
        hunt.HasStarted = true;
        // A missing or empty list gives 0.
        hunt.NextChestStep = hunt.ChestSteps is [var first, ..] ? first : 0;
        hunt.NextChestTime = answer.NextChestTime;
    }

    void OnStepAnswered(JoinStepResponse answer)
    {
        // A success needs nothing here; the search is opened by the StepJoined signal.
        if (answer.isSuccess()) return;
        view.OnStepRefused();
        if (answer.error_code != ErrorCodes.InvalidOperation.ToInt()) return; // explained elsewhere
        // In the last call a player without a run is told that the event is over, while one whose
        // run has started gets the general error text.
        bool isOver = hunt is { IsLastCall: true, HasStarted: false };
        notifications.AddNotification(isOver ? TreasureHuntStrings.EventOverDuringRuntime : QuellinConstants.ErrorText);
    }

    void GiveUpSearch()
    {
        // HideSearch doesn't raise SearchCancelled, so the server has to be told here.
        view.HideSearch();
        signals.LeaveSearch.Dispatch();
        notifications.AddNotification("No opponents were found. Please try again.");
    }

    void OnSearchCancelled()
    {
        searchLimit?.Kill();
        signals.LeaveSearch.Dispatch();
    }

    // A friend may have invited the player to a table that isn't the event's.
    void OnJoinTable(JoinTableResponse table)
    {
        searchLimit?.Kill();
        // The curtain follows the table and not the map: another room type or a reconnection gets
        // the default one, and the hunt's own tables differ by IsSolo.
        var curtain = table.roomType != RoomType.TreasureHunt || userModel.reconnectedWhilePlaying ? KeltraDirector.LoadingType.Default
            : hunt.IsSolo ? KeltraDirector.LoadingType.TreasureHuntSolo
            : KeltraDirector.LoadingType.TreasureHuntPartner;
        director.ChangeScene(QuellinScenes.GameScene, new() { ["JoinTableResponse"] = table }, curtain);
    }

    void BuyLives(int action)
    {
        // Apart from Cancel, the action is the number of a package counted from 1, so action 1
        // looks at index 0. If no package has that number, LacksFor returns null and the request
        // goes out.
        if (action == BuyLivesRequest.Cancel) ReportEnd();
        else if (LacksFor(hunt.User.LifePackages.ElementAtOrDefault(action - 1)) is { } panel)
        {
            OpenShopForLack(panel, PurchaseCategory.Lobby);
            return;
        }
        // The offer is locked before the request goes out. OnLivesBought unlocks it after a
        // failure and hides it after a success.
        view.OnBuyingLives();
        signals.BuyLives.Dispatch(action);
    }

    /// <returns>The shop panel for the currency that the player lacks; null if he can pay.</returns>
    ShopController.Panel? LacksFor(TreasureHuntGameEndStateResponse.LifePackage? package)
    {
        if (package == null) return null;
        bool isCash = package.Currency == Currency.Cash;
        long balance = isCash ? userModel.user.Cash : userModel.user.chips;
        // A balance equal to the price is enough: 500 for a price of 500 gives null.
        return balance >= package.Price ? null : isCash ? ShopController.Panel.Cash : ShopController.Panel.Coin;
    }

    void ReportEnd() =>
        track.LogTreasureHunt(new("lose", $"{hunt.User.CurrentStep}", Genus: HTrackHelper.getGenus(userModel, 0)), hunt.UniqueSessionId);

    void OpenShopForLack(ShopController.Panel panel, PurchaseCategory category) =>
        OpenShop(panel, category, ShopController.Trigger.NotEnoughCoinsNotification, PurchaseType.NotEnough);

    void OpenShop(ShopController.Panel panel, PurchaseCategory category, ShopController.Trigger trigger, PurchaseType type) =>
        signals.OpenShop.Dispatch(panel, trigger, new(category, type, Room.TreasureHunt.roomID, RoomType.TreasureHunt));

    void OnLeaveButtonClick()
    {
        // No new run can begin in the last call, so a player whose run has started gets a popup
        // first. In other cases the request goes out at once.
        if (hunt is { IsLastCall: true, HasStarted: true }) PopupExit.FromTreasureHunt(signals.LeaveRoom.Dispatch).Show(popups);
        else signals.LeaveRoom.Dispatch();
    }

    void OnEventEnded()
    {
        notifications.AddNotification("The treasure hunt is over.");
        signals.LeaveRoom.Dispatch();
    }

    void OnBackButton()
    {
        if (!view.IsBusy) OnLeaveButtonClick();
    }

    void OnLoginSuccess(LoginPlatform platform, LoginResponse login)
    {
        // After a reconnection the player stays where he is; a new login leads to the lobby.
        if (!login.isReconnected) director.ChangeScene(QuellinScenes.LobbyScene);
    }

    void GoToLobby()
    {
        // The run's data are kept until the server has confirmed the leaving, and are cleared
        // before the scene changes.
        hunt.Reset();
        director.ChangeScene(QuellinScenes.LobbyScene);
    }
}

/// <summary>The map's requests, and the responses to them.</summary>
public sealed record HuntSignals(JoinStepRequestSignal JoinStep, JoinStepSignal StepJoined, JoinStepResponseSignal StepAnswered,
    LeaveSearchOpponentRequestSignal LeaveSearch, OpponentsFoundSignal OpponentsFound, ReadyToPlaySignal Ready, JoinTableSignal TableJoined,
    TreasureHuntChestEndRequestSignal ChestEnd, TreasureHuntChestEndSignal ChestEnded, BuyLivesRequestSignal BuyLives,
    BuyLivesSignal LivesBought, TreasureHuntEventUpdateSignal EventUpdated, RefreshUserInfoSignal BalanceChanged,
    LeaveRoomRequestSignal LeaveRoom, LeaveRoomSignal RoomLeft, OpenShopSignal OpenShop, BackButtonSignal BackButton,
    LoginSuccessSignal LoggedIn);
