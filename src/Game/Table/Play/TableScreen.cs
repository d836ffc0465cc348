using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The table as the player sees it. It knows no rules: its mediator calls one operation for each event, and each operation calls
/// <c>onComplete</c> when the next one may start. Seats are the server's.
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
        game = parts.Game;
        seats = parts.Seats;
        header = parts.Header;
        hand = parts.Cards.Hand;
        pile = parts.Cards.Pile;
        deck = parts.Cards.Deck;
        deal = parts.Cards.CardDealController;
        Add(felt, Place.Ground);
        Add(seats);
        Add(parts.DealerToken);
        Add(parts.Cards);
        Add(AboveCards, Place.All());
        Add(parts.FastGameEnd);
        Add(header);
        Add(Panels, Place.All());
        Add(parts.GameResult);
        KittyPanel.Toggled += Cover;
        KittyPanel.Toggled += header.MakeRoom;
        HandsShown += header.MakeRoom;
        foreach (var panel in ChoicePanels)
        {
            Add(panel).Toggled += Cover;
            panel.Toggled += header.MakeRoomForQuestion;
        }
        Add(AboveQuestions, Place.All());
        Node[] popups = [parts.RoundResult, parts.ChallengePanel, parts.InactivePopup];
        foreach (var popup in popups) Add(popup);
        hand.CoversSeat += seats.CoverOwnSeat;
        hand.CoversSeat += parts.DealerToken.CoverOwnSeat;
        parts.TrumpAndRankRulePanel.Toggled += isOpen =>
            Reach(isOpen ? TableMoment.TrumpStart : TableMoment.TrumpEnd, isOpen ? TableMoment.RankStart : TableMoment.RankEnd);
        parts.RoundResult.Closed += () => Reach(TableMoment.RoundResultClose);
        parts.GameResult.Closed += () => Reach(TableMoment.GameResultClose);
        header.ScoresPressed += parts.RoundResult.OnScoreButtonClicked;
        seats.InviteButtonPressed += parts.ChallengePanel.Show;
    }

    public event Action<int>? SitButtonPressed { add => seats.SitButtonPressed += value; remove => seats.SitButtonPressed -= value; }
    public event Action? InviteButtonPressed { add => seats.InviteButtonPressed += value; remove => seats.InviteButtonPressed -= value; }

    /// <summary>For features that react to the course of the game.</summary>
    public event Action<TableMoment>? Reached;

    /// <summary>For features: raised with true when all hands are shown at an early end, and with false at the next result.</summary>
    public event Action<bool>? HandsShown;

    /// <summary>For features: they can add tools on the right, and other nodes to <see cref="HeaderController.Left"/>.</summary>
    public HeaderController Header => header;

    /// <summary>For features: nodes above the cards and below the header.</summary>
    public Node AboveCards { get; } = new();

    /// <summary>For features: panels that cover the table.</summary>
    public Node Panels { get; } = new();

    /// <summary>For features: panels that the player can also use while he is asked for a bid or a choice.</summary>
    public Node AboveQuestions { get; } = new();

    int OwnSeat => game.MyPosition;

    public void OnJoinTableResponse(JoinTableResponse response, Room? room)
    {
        header.CardsPanel.Reset();
        header.TableInfo.Setup(response, game);
        header.InitializeHeader(response, room);
    }

    /// <summary>For features: a node centred on a player's picture. It is visible only while somebody sits there.</summary>
    /// <param name="viewSeat">0 at the bottom, then clockwise.</param>
    public Node SeatSlot(int viewSeat) => ProfileAt(viewSeat).Slot;

    /// <summary>For features: true while the player's bid or choice is shown, which mustn't be covered.</summary>
    public bool IsBidShown(int viewSeat) => ProfileAt(viewSeat).Said != "";

    /// <summary>For features: true while a question to the player covers the middle of the table.</summary>
    public bool IsAsking => KittyPanel.IsOpen || ChoicePanels.Any(panel => panel.IsOpen);

    public ProfileController ProfileAt(int viewSeat) => seats.GetPlayerView(viewSeat).profileController;

    public void LayOutSeats()
    {
        seats.SetupPlayerViews(game.players, OwnSeat, game.IsUserSpectator());
        header.Refresh();
    }

    /// <summary>Shows that the table waits for players. In the treasure hunt all players are there from the start.</summary>
    public void ShowWaiting()
    {
        if (!game.IsTreasureHunt) seats.SetTableInfoText(GameTableInfoController.Waiting);
    }

    public void OnAnotherUserJoinedAsPlayer(UserJoinedTableResponse response) =>
        seats.ChangeState(View(response.position), PlayerViewEvent.SWITCH_TO_PROFILE, response.user);

    /// <summary>The table turns, so that the friend's seat is at the bottom.</summary>
    public void OnFriendISpectateJoinedAsPlayer() => LayOutSeats();

    /// <summary>The player was a spectator until now.</summary>
    public void OnCurrentUserJoinedAsPlayer() => seats.AnimatePlayerViews(game.players, game.sitViewPosition, OwnSeat);

    /// <param name="user">A seat. Higher numbers are the ids of spectators.</param>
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

    /// <summary>False for a spectator: he sees the table from a player's seat, but isn't asked anything.</summary>
    bool IsForPlayer(int seat) => seat == OwnSeat && game.IsUserPlayer();

    void Step(Action action) => parts.Steps.AddAction(ActionQueueType.INGAME, action);

    void Reach(params ReadOnlySpan<TableMoment> moments)
    {
        foreach (var moment in moments) Reached?.Invoke(moment);
    }

    void Play(string sound) => parts.Audio.PlaySfx(sound);
}
