using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

public enum PlayerViewState { INITIAL, SIT, INVITE, PROFILE }

public enum PlayerViewEvent { SWITCH_TO_PROFILE, SWITCH_TO_SIT, SWITCH_TO_INVITE }

/// <summary>One seat: somebody sits there, or the player can take it, or he can invite somebody.</summary>
public sealed class PlayerView : Node
{
    readonly FiniteStateMachine<PlayerViewState, PlayerViewEvent> fsm = new();

    public PlayerView(ProfileController profileController) => this.profileController = Add(profileController);

    public ProfileController profileController { get; }
    public IStateMachine<PlayerViewState, PlayerViewEvent> StateMachine => fsm;
    public PlayerViewState State { get => fsm.State; set => fsm.State = value; }
}
