using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// A table as the players see it. It knows no rules: its mediator tells it what has happened, one thing after the other, and each
/// operation calls <c>onComplete</c> when the next one may follow. Seats are the server's.
/// </summary>
public abstract partial class TableScreen : Node
{
    readonly TableParts parts;
    readonly GameModel game;
    readonly PlayerViewManager seats;
    readonly HeaderController header;
    readonly Hand hand;
    readonly Pile pile;
    readonly Deck deck;
    readonly CardDealController deal;
    readonly TableBackground felt = new();

    protected TableScreen(TableParts parts)
    {
        this.parts = parts;
        (game, seats, header) = (parts.Game, parts.Seats, parts.Header);
        (hand, pile, deck, deal) = (parts.Cards.Hand, parts.Cards.Pile, parts.Cards.Deck, parts.Cards.CardDealController);
        Add(felt, Place.Ground);
        Add(seats);
        Add(parts.DealerToken);
        Add(parts.Cards);
        Add(AboveCards, Place.All());
        Add(parts.FastGameEnd);
        Add(header);
        Add(Panels, Place.All());
        Add(parts.GameResult);
        parts.Cards.KittyPanel.Toggled += Cover;
        foreach (var panel in ChoicePanels) Add(panel).Toggled += Cover;
        Node[] popups = [parts.RoundResult, parts.ChallengePanel, parts.InactivePopup];
        foreach (var popup in popups) Add(popup);
        hand.CoversSeat += seats.CoverOwnSeat;
        parts.TrumpAndRankRulePanel.Toggled += isOpen => Reach(isOpen ? TableMoment.TrumpStart : TableMoment.TrumpEnd, isOpen ? TableMoment.RankStart : TableMoment.RankEnd);
        parts.RoundResult.Closed += () => Reach(TableMoment.RoundResultClose);
        parts.GameResult.Closed += () => Reach(TableMoment.GameResultClose);
        header.ScoresPressed += parts.RoundResult.OnScoreButtonClicked;
        seats.InviteButtonPressed += parts.ChallengePanel.Show;
    }

    public event Action<int>? SitButtonPressed { add => seats.SitButtonPressed += value; remove => seats.SitButtonPressed -= value; }
    public event Action? InviteButtonPressed { add => seats.InviteButtonPressed += value; remove => seats.InviteButtonPressed -= value; }

    /// <summary>For features that go along with the game.</summary>
    public event Action<TableMoment>? Reached;

    /// <summary>For features: at a fast end open hands lie all over the table, until the next result.</summary>
    public event Action<bool>? HandsShown;

    /// <summary>For features: its tools at the right, and <see cref="HeaderController.Left"/>.</summary>
    public HeaderController Header => header;

    /// <summary>For features: what flies or stands over the cards, below the header.</summary>
    public Node AboveCards { get; } = new();

    /// <summary>For features: what lies over the table while it is open.</summary>
    public Node Panels { get; } = new();

    int OwnSeat => game.MyPosition;

    public void OnJoinTableResponse(JoinTableResponse response, Room? room)
    {
        header.CardsPanel.Reset();
        header.TableInfo.Setup(response, game);
        header.InitializeHeader(response, room);
    }

    /// <summary>For features: round the middle of a player's picture, and only there while somebody sits there.</summary>
    /// <param name="viewSeat">0 at the bottom, then clockwise.</param>
    public Node SeatSlot(int viewSeat) => seats.GetPlayerView(viewSeat).profileController.Slot;

    /// <summary>For features: the player there says what he bids or chooses, and that mustn't be covered.</summary>
    public bool IsBidShown(int viewSeat) => seats.GetPlayerView(viewSeat).profileController.Said != "";

    public void LayOutSeats()
    {
        seats.SetupPlayerViews(game.players, OwnSeat, game.IsUserSpectator());
        header.Refresh();
    }

    /// <summary>Not at a table of the event: everybody is there from the start, and there is no second game.</summary>
    public void ShowWaiting()
    {
        if (!game.IsTreasureHunt) seats.SetTableInfoText(GameTableInfoController.Waiting);
    }

    public void OnAnotherUserJoinedAsPlayer(UserJoinedTableResponse response) =>
        seats.ChangeState(View(response.position), PlayerViewEvent.SWITCH_TO_PROFILE, response.user);

    /// <summary>The table turns with him.</summary>
    public void OnFriendISpectateJoinedAsPlayer() => LayOutSeats();

    /// <summary>The player has watched until now.</summary>
    public void OnCurrentUserJoinedAsPlayer() => seats.AnimatePlayerViews(game.players, game.sitViewPosition, OwnSeat);

    /// <param name="user">A seat; a higher number is the id of somebody who watched.</param>
    public void OnPlayerLeft(long user, bool botSeats)
    {
        if (user is < 0 or > 3) return;
        int seat = View((int)user);
        bool watches = game.IsUserSpectator();
        if (watches) seats.ChangeState(seat, PlayerViewEvent.SWITCH_TO_SIT);
        else if (!botSeats) seats.ChangeState(seat, PlayerViewEvent.SWITCH_TO_INVITE);
        else if (game.GetUserFromPosition(user) is { } bot) seats.UpdateProfileUser(seat, bot);
        if (botSeats) return;
        seats.StopTableInfoCountdown();
        if (game.GameState == FsmState.GAME_START) seats.StopAllProfileGlows();
    }

    public void OnGameStartCountdownReceived(int countdown)
    {
        seats.StartTableInfoCountdown(countdown);
        if (!game.isSolo) seats.GlowTeamsOnGameStart();
    }

    public void OnUpdatedUserInfo(long userId)
    {
        int seat = game.GetPositionOfPlayer($"{userId}");
        if (seat >= 0) seats.UpdateProfileChips(View(seat), animate: true);
    }

    public void OnInviteListReceived(InviteListResponse response) =>
        parts.ChallengePanel.LoadList([.. response.friends?.OfType<User>() ?? []], [.. response.nonFriends?.OfType<User>() ?? []]);

    public void ShowInactivePopup(InactivePopup.EPopupType type)
    {
        if (parts.InactivePopup.IsOpen && parts.InactivePopup.CurrentType == type) return;
        HideInactivePopup(sendRequest: true);
        parts.InactivePopup.Show(type);
    }

    public void HideInactivePopup(bool sendRequest)
    {
        if (parts.InactivePopup.IsOpen) parts.InactivePopup.Dismiss(sendRequest);
    }

    public void HandleBackButtonPress() => header.OnLeaveTableButtonPressed();

    public void OnUserLeveledUp(int newLevel) => Step(() => LevelUpPopup.CreateAndShow(parts.Popups, parts.Audio, newLevel));

    int View(int seat) => Utils.ConvertServerPositionToViewPosition(OwnSeat, seat);

    /// <summary>Who watches sees the table from a player's seat, but nothing is asked of him.</summary>
    bool IsForPlayer(int seat) => seat == OwnSeat && game.IsUserPlayer();

    void Step(Action action) => parts.Steps.AddAction(ActionQueueType.INGAME, action);

    void Reach(params ReadOnlySpan<TableMoment> moments)
    {
        foreach (var moment in moments) Reached?.Invoke(moment);
    }

    void Play(string sound) => parts.Audio.PlaySfx(sound);
}
