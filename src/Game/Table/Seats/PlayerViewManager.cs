using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The four seats and the middle of the table. Operations take view seats: 0 is at the bottom, the others follow clockwise in playing
/// order. Trumps are numbered as in messages.
/// </summary>
public sealed partial class PlayerViewManager : Node
{
    const float SecondsPerSeat = 0.5f, PulseSeconds = 1.5f;

    Motion? teamGlow, travel;
    int bottomSeat = -1;

    public PlayerViewManager(PlayerView bottom, PlayerView left, PlayerView top, PlayerView right,
        GameTableInfoController gameTableInfoController)
    {
        Place = Place.All();
        playerViews = [bottom, left, top, right];
        this.gameTableInfoController = Add(gameTableInfoController);
        for (int i = 0; i < playerViews.Length; i++) AddSeat(playerViews[i], i);
    }

    /// <summary>Raised when the player wants to take a free seat.</summary>
    public event Action<int>? SitButtonPressed;

    /// <summary>Raised when the player wants to invite somebody to a free seat.</summary>
    public event Action? InviteButtonPressed;

    public PlayerView[] playerViews { get; }
    public GameTableInfoController gameTableInfoController { get; }

    public PlayerView GetPlayerView(int viewSeat) => playerViews[viewSeat];

    /// <param name="user">The seat's new player; null for a free seat.</param>
    public void ChangeState(int viewSeat, PlayerViewEvent action, User? user = null)
    {
        if (user is null) playerViews[viewSeat].StateMachine.HandleEvent(action);
        else playerViews[viewSeat].StateMachine.HandleEvent(action, user);
    }

    /// <param name="players">By the server's seats.</param>
    /// <param name="myServerPosition">The server's number of the seat at the bottom.</param>
    public void SetupPlayerViews(User?[]? players, int myServerPosition, bool isSpectator)
    {
        if (bottomSeat != myServerPosition) Each(seat => seat.Reset()); // the seats show other players now, so their tricks are cleared
        bottomSeat = myServerPosition;
        var free = isSpectator ? PlayerViewEvent.SWITCH_TO_SIT : PlayerViewEvent.SWITCH_TO_INVITE;
        for (int seat = 0; seat < players?.Length; seat++)
        {
            int viewSeat = Utils.ConvertServerPositionToViewPosition(myServerPosition, seat);
            bool isTaken = players[seat] is { } player && !(isSpectator && player.isBot); // a spectator may take a computer player's seat
            if (isTaken) ChangeState(viewSeat, PlayerViewEvent.SWITCH_TO_PROFILE, players[seat]);
            else ChangeState(viewSeat, free);
        }
    }

    /// <summary>Moves the players round the table until the player's own seat is at the bottom, after he was a spectator.</summary>
    /// <param name="sitViewPosition">Where the seat that he has taken was shown until now.</param>
    public void AnimatePlayerViews(User?[]? players, int sitViewPosition, int myServerPosition)
    {
        travel?.Complete();
        int[] tricks = [.. playerViews.Select(seat => seat.profileController.TurnWins)];
        SetupPlayerViews(players, myServerPosition, isSpectator: false);
        if (sitViewPosition != 0) travel = Travel(sitViewPosition, tricks);
    }

    public void Reset()
    {
        gameTableInfoController.Reset();
        foreach (var seat in playerViews)
        {
            seat.profileController.Reset();
            seat.StateMachine.HandleEvent(PlayerViewEvent.SWITCH_TO_SIT);
        }
        teamGlow?.Kill();
    }

    /// <summary>Highlights one team after the other.</summary>
    public void GlowTeamsOnGameStart()
    {
        teamGlow?.Kill();
        teamGlow = new Timeline(this).Wait(1).Append(Glow(0)).Join(Glow(2)).Wait(0.3f).Append(Glow(1)).Join(Glow(3));
    }

    /// <summary>Hides the player's own seat while cards cover it.</summary>
    public void CoverOwnSeat(bool covered)
    {
        playerViews[0].Touchable = !covered;
        playerViews[0].FadeTo(covered ? 0 : 1, 0.3f);
    }

    protected override void OnResize()
    {
        foreach (var seat in playerViews) seat.profileController.IsNarrow = Size.X < Stage.Narrow;
    }

    void AddSeat(PlayerView view, int viewSeat)
    {
        view.profilePosition = (ProfilePosition)viewSeat;
        view.SitPressed += () => SitButtonPressed?.Invoke(viewSeat);
        view.InvitePressed += () => InviteButtonPressed?.Invoke();
        Add(view, SeatPlaces.Of(viewSeat));
    }

    Motion Glow(int viewSeat) => At(viewSeat).GetGlowTween(loops: 4, PulseSeconds);

    // Each player's picture moves round the table to its new seat, which is empty until it arrives.
    Timeline Travel(int sitViewPosition, int[] tricks)
    {
        var timeline = new Timeline(this);
        int steps = playerViews.Length - sitViewPosition;
        foreach (var seat in playerViews.Where(seat => seat.State == PlayerViewState.PROFILE))
        {
            int from = ((int)seat.profilePosition + sitViewPosition) % playerViews.Length;
            var dummy = Add(seat.profileController.ActivateDummy(tricks[from]));
            timeline.Insert(0, dummy.Follow(Way(dummy, from, steps), steps * SecondsPerSeat, Ease.SineInOut));
        }
        return timeline.Call(() => Each(seat => seat.DeactivateDummy()));
    }

    Vector3[] Way(Node dummy, int from, int steps)
    {
        var places = Enumerable.Range(from, steps + 1)
            .Select(seat => dummy.PositionBelow(playerViews[seat % playerViews.Length].Middle))
            .ToList();
        dummy.Position = places[0];
        return [.. places.Zip(places.Skip(1), (here, next) => new[] { (here + next) / 2, next }).SelectMany(pair => pair)];
    }
}
