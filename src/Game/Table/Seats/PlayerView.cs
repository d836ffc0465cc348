using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

public enum PlayerViewState { INITIAL, SIT, INVITE, PROFILE }

public enum PlayerViewEvent { SWITCH_TO_PROFILE, SWITCH_TO_SIT, SWITCH_TO_INVITE }

/// <summary>One seat. It shows its player, or a button to sit down or to invite somebody.</summary>
public sealed class PlayerView : Node
{
    readonly FiniteStateMachine<PlayerViewState, PlayerViewEvent> fsm = new();
    readonly GameModel gameModel;
    readonly DrawnButton sitButton, inviteButton;

    public PlayerView(GameModel gameModel, ProfileController profileController)
    {
        this.gameModel = gameModel;
        this.profileController = Add(profileController);
        sitButton = AddFree(Icon.Person, "Sit", () => SitPressed?.Invoke());
        inviteButton = AddFree(Icon.AddFriend, "Invite", () => InvitePressed?.Invoke());
        Show(sitButton);
        SetupFSM();
    }

    public event Action? SitPressed, InvitePressed;

    public ProfilePosition profilePosition
    {
        get;
        set
        {
            field = value;
            if (value == ProfilePosition.BOTTOM) sitButton.Position = new(60, 1, 0); // in the middle, above the cards of the seat
        }
    }

    public ProfileController profileController { get; }
    public IStateMachine<PlayerViewState, PlayerViewEvent> StateMachine => fsm;
    public PlayerViewState State { get => fsm.State; set => fsm.State = value; }

    /// <summary>
    /// The colour of a team, or of a seat in games without partners. It belongs to the server's seat, wherever that is on the screen.
    /// </summary>
    public SKColor GetProfileColor(int viewSeat)
    {
        int seat = Utils.ConvertViewPositionToServerPosition(gameModel.MyPosition, viewSeat);
        return Palette.Players[gameModel.isSolo ? seat : Utils.GetTeamFromPosition(seat)];
    }

    void SetupFSM()
    {
        foreach (var from in Enum.GetValues<PlayerViewState>())
        {
            fsm.AddTransition<User>(from, PlayerViewEvent.SWITCH_TO_PROFILE, PlayerViewState.PROFILE,
                user => SwitchToProfile(user, isNew: from == PlayerViewState.INITIAL));
            fsm.AddTransition(from, PlayerViewEvent.SWITCH_TO_SIT, PlayerViewState.SIT, () => SwitchTo(sitButton));
            fsm.AddTransition(from, PlayerViewEvent.SWITCH_TO_INVITE, PlayerViewState.INVITE, () => SwitchTo(inviteButton));
        }
    }

    // Tricks and bids belong to the seat: somebody may take it from a computer player in the middle of a round.
    void SwitchToProfile(User user, bool isNew)
    {
        Show(null);
        profileController.Show(GetProfileColor((int)profilePosition), profilePosition, user, shouldReset: isNew);
    }

    // Nobody can join a running treasure hunt, so a player who leaves stays visible.
    void SwitchTo(DrawnButton free)
    {
        if (!gameModel.IsTreasureHunt) Show(free);
    }

    void Show(DrawnButton? free)
    {
        sitButton.Active = free == sitButton;
        inviteButton.Active = free == inviteButton;
        if (free != null) profileController.Close();
    }

    DrawnButton AddFree(Icon sign, string text, Action click)
    {
        const float width = 124, height = 118;
        var button = new DrawnButton(width, height, Draw, click) { Name = text };
        return Add(button, Place.Center(0, Seats.Radius - height / 2));

        void Draw(SKCanvas canvas, SKRect area, Press press) => Seats.Free(canvas, width / 2, Seats.Radius, sign, text, press);
    }
}
