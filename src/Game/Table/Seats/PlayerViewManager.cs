#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The four seats and the middle of the table. Where an operation names a seat it is the viewer's: 0 at the bottom, the others follow
/// clockwise in the order of play. Trumps are counted as in messages.
/// </summary>
public sealed partial class PlayerViewManager : Node
{
    public PlayerViewManager(PlayerView bottom, PlayerView left, PlayerView top, PlayerView right, GameTableInfoController gameTableInfoController)
    {
        Place = Place.All();
        playerViews = [bottom, left, top, right];
        this.gameTableInfoController = Add(gameTableInfoController, Place.All());
        for (int seat = 0; seat < playerViews.Length; seat++) Add(playerViews[seat], SeatPlan.Place((ProfilePosition)seat));
    }

    /// <summary>The player wants that free seat.</summary>
    public event Action<int>? SitButtonPressed;

    /// <summary>The player wants to invite somebody to a free seat.</summary>
    public event Action? InviteButtonPressed;

    public PlayerView[] playerViews { get; }
    public GameTableInfoController gameTableInfoController { get; }

    public PlayerView GetPlayerView(int viewSeat) => playerViews[viewSeat];

    /// <param name="user">Who sits there from now on; for a free seat nobody.</param>
    public void ChangeState(int viewSeat, PlayerViewEvent action, User? user = null) { }

    /// <param name="players">By the server's seats.</param>
    /// <param name="myServerPosition">The seat at the bottom.</param>
    public void SetupPlayerViews(User?[]? players, int myServerPosition, bool isSpectator) { }

    /// <summary>The player, who watched until now, has sat down: the seats travel until his own is at the bottom.</summary>
    /// <param name="sitViewPosition">Where it was until now.</param>
    public void AnimatePlayerViews(User?[]? players, int sitViewPosition, int myServerPosition) => SetupPlayerViews(players, myServerPosition, isSpectator: false);

    public void Reset() { }

    /// <summary>First the one team, then the other.</summary>
    public void GlowTeamsOnGameStart() { }
}
