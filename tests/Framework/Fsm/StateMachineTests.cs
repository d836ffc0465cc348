/*
 * Checks the state machine through the list told, into which both the state listener and the
 * transition actions write, so their order is visible. Every test starts in Lobby with one
 * transition, Sit to Seat, on a machine of its own.
 */
namespace Quellin.Framework.Tests;

public sealed class StateMachineTests
{
    enum Place { Lobby, Seat, Game }
    enum Step { Sit, Deal, Leave }

    readonly LogBook log = new();
    readonly List<string> told = [];
    readonly FiniteStateMachine<Place, Step> machine;

    public StateMachineTests()
    {
        machine = new() { Logger = log };
        machine.AddTransition(Place.Lobby, Step.Sit, Place.Seat, () => told.Add("sits"));
        machine.Initialize(Place.Lobby);
        // Attached after Initialize, so told holds only what the test's own events cause.
        machine.OnStateChange += state => told.Add($"{state}");
    }

    [Fact]
    public void An_action_runs_in_the_new_state_and_can_raise_the_next_event()
    {
        machine.AddTransition(Place.Seat, Step.Deal, Place.Game, (int cards, string trump) =>
        {
            told.Add($"{machine.State}: {cards} {trump}");
            machine.HandleEvent(Step.Leave);
        });
        machine.AddTransition(Place.Game, Step.Leave, Place.Lobby);
        machine.HandleEvent(Step.Sit);
        // The action raises Leave while Deal is still being handled, so the outer call already
        // returns Lobby, not Game.
        Assert.Equal(Place.Lobby, machine.HandleEvent(Step.Deal, 12, "hearts"));
        Assert.Equal(["Seat", "sits", "Game", "Game: 12 hearts", "Lobby"], told);
        Assert.Contains("I FSM : Seat -> Game : [Deal] args(12, hearts)", log.Lines);
    }

    [Fact]
    public void An_event_without_a_transition_changes_nothing()
    {
        Assert.Equal(Place.Lobby, machine.HandleEvent(Step.Deal));
        Assert.Empty(told);
        Assert.Equal(["E Transition not found for event Deal from state Lobby"], log.Lines);
    }

    [Fact]
    public void Rollback_returns_to_the_previous_state_only()
    {
        machine.HandleEvent(Step.Sit);
        machine.RollbackToPreviousState();
        // Only one step back is kept: the second call stays in Lobby instead of returning to Seat,
        // but still informs the listener.
        machine.RollbackToPreviousState();
        Assert.Equal(["Seat", "sits", "Lobby", "Lobby"], told);
    }

    [Fact]
    public void A_repeated_transition_keeps_its_target_and_replaces_its_action()
    {
        // The target Game is ignored and the machine still goes to Seat; only the action is
        // exchanged.
        machine.AddTransition(Place.Lobby, Step.Sit, Place.Game, () => told.Add("sits again"));
        machine.HandleEvent(Step.Sit);
        Assert.Equal(["Seat", "sits again"], told);
    }

    [Fact]
    public void An_event_with_arguments_changes_the_state_without_an_action()
    {
        // The registered action takes no arguments, so with "north" it is not called, though the
        // state changes.
        Assert.Equal(Place.Seat, machine.HandleEvent(Step.Sit, "north"));
        Assert.Equal(["Seat"], told);
    }

    [Fact]
    public void The_state_machine_is_written_as_a_graph() => Assert.EndsWith("qi->Lobby;\nLobby -> Seat [ label = \"Sit\"];\n}", machine.ToString());
}
