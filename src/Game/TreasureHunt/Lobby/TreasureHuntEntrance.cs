using Quellin.Framework;
using Quellin.Framework.Tasks;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Adds the event's card to the rooms in the lobby.</summary>
public sealed class LobbyTreasureHunt(TreasureHuntEntrance entrance, TreasureHuntModel hunt, LobbyModel lobby) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView view)
    {
        var card = new TreasureHuntRoomController(view.Carousel, hunt, lobby);
        view.Panels.Add(card);
        card.ToBack(); // a new event doesn't cover a panel that the player has opened
        view.Carousel.Hunt.Clicked += _ => entrance.Enter();
        entrance.Card = card;
    }
}

/// <summary>Decides when the lobby shows the event, and lets the player join it.</summary>
public sealed class TreasureHuntEntrance
{
    const float AfterRoom = 1;

    readonly TreasureHuntModel hunt;
    readonly UserModel userModel;
    readonly GameModel game;
    readonly LoadingWidgetService waiting;
    readonly JoinTreasureHuntRequestSignal join;
    readonly JoinTreasureHuntResponseSignal joined;
    Action? retained; // waits until the player has left the room

    public TreasureHuntEntrance(TreasureHuntModel hunt, UserModel userModel, GameModel game, LoadingWidgetService waiting,
        JoinTreasureHuntRequestSignal join, JoinTreasureHuntResponseSignal joined, TreasureHuntEventUpdateSignal updated,
        JoinRoomSignal roomJoined, LeaveRoomSignal roomLeft)
    {
        this.hunt = hunt;
        this.userModel = userModel;
        this.game = game;
        this.waiting = waiting;
        this.join = join;
        this.joined = joined;
        updated.Add(OnTreasureHuntEventUpdate);
        roomJoined.Add(_ => OnRoomJoined());
        roomLeft.Add(_ => OnRoomLeft());
    }

    /// <summary>The card in the current lobby.</summary>
    public TreasureHuntRoomController? Card { private get; set; }

    /// <summary>True while a new event is being presented, or if that is about to start.</summary>
    public bool IsRevealing => Card is { Awake: true } && (Card.IsRevealing || MustReveal && game.Room == null);

    bool MustReveal => hunt.IsEnabled && hunt.ShouldShowEventAnimation(userModel.user.uid);

    public void Enter()
    {
        if (userModel.user.level >= hunt.LevelLimit) waiting.ShowCanvasWithHideSignals(joined);
        join.Dispatch();
    }

    /// <summary>Shows the card when the lobby opens. A new event isn't shown yet, because it is presented later.</summary>
    public void ShowAtOnce() => Card?.Show(hunt.IsEnabled && !MustReveal);

    /// <summary>Shows the card after a login in the open lobby. The arrival steps don't run then, so a new event isn't presented.</summary>
    public void ShowAfterLogin()
    {
        hunt.EventAnimationShown(userModel.user.uid);
        ShowAtOnce();
    }

    public void Introduce(Action done)
    {
        if (!MustReveal || Card is not { Awake: true }) done();
        else Trigger(isEnabled: true, isNew: true, done);
    }

    void OnTreasureHuntEventUpdate(bool isEnabled)
    {
        if (Card is { Awake: true }) Trigger(isEnabled && hunt.IsEnabled, isNew: MustReveal);
    }

    void Trigger(bool isEnabled, bool isNew, Action? then = null)
    {
        if (game.Room != null)
        {
            retained = () => Trigger(hunt.IsEnabled, isNew);
            then?.Invoke();
        }
        else if (!isEnabled) Card?.Hide();
        else if (!isNew) Card?.Show(true);
        else
        {
            hunt.EventAnimationShown(userModel.user.uid);
            Card?.Reveal(then);
        }
    }

    void OnRoomJoined()
    {
        if (Card is not { Awake: true, IsRevealing: true } card) return;
        card.StopReveal();
        Trigger(hunt.IsEnabled, isNew: true);
    }

    void OnRoomLeft()
    {
        var action = retained;
        retained = null;
        if (action != null && Card is { Awake: true } card) card.After(AfterRoom, action);
    }
}

/// <summary>Shows the card when the lobby has opened, and tells of a prize that the player hasn't collected on the map.</summary>
public sealed class TreasureHuntCardMediator(TreasureHuntEntrance entrance, TreasureHuntModel hunt, UserModel userModel,
    INotificationService notifications, LoginSuccessSignal loggedIn) : Mediator
{
    protected override void OnRegister() => Listen(loggedIn, (_, _) => entrance.ShowAfterLogin());

    [SceneEvent(QuellinScenes.LobbyScene, SceneEventType.Loaded)]
    public void OnLobbyLoaded() => entrance.ShowAtOnce();

    // Not earlier, because the login screen clears all notifications when it closes.
    [SceneEvent(QuellinScenes.LobbyScene, SceneEventType.Shown)]
    public void OnLobbyShown()
    {
        if (hunt.TakeOpenPrize(userModel.user.uid)) notifications.AddNotification("Your prize from the treasure hunt is in your account.");
    }
}

public sealed class TreasureHuntIntro(TreasureHuntEntrance entrance) : IArrivalStep
{
    public void Show(Action done) => entrance.Introduce(done);
}

/// <summary>Tells a player once that the event has ended without him.</summary>
public sealed class TreasureHuntOver : IArrivalStep
{
    readonly TreasureHuntModel hunt;
    readonly PopupManager popups;

    public TreasureHuntOver(TreasureHuntModel hunt, PopupManager popups, ITaskService tasks, KeltraDirector director,
        TreasureHuntLostSignal lost)
    {
        this.hunt = hunt;
        this.popups = popups;
        lost.Add(() =>
        {
            if (director.TopScene == QuellinScenes.LobbyScene)
                tasks.Enqueue(TaskQueueType.Gift, new CallbackActionTask(Show, ((IArrivalStep)this).TimeLimit));
        });
    }

    float IArrivalStep.TimeLimit => 0;

    public void Show(Action done)
    {
        int step = hunt.GetExpiredWhileOffline();
        if (step > 0) new TreasureHuntExpiredPopup(step).Show(popups, onDismiss: done);
        else done();
    }
}
