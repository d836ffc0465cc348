/*
 * Keeps a table that leads from a state and an event to a target state and its actions.
 * AddTransition fills it and Initialize enters the first state. HandleEvent has Take look up the
 * pair and change the state, which raises OnStateChange, and runs the action last. Listeners and
 * actions may change the state again, so HandleEvent returns the current state, not the target.
 */
namespace Quellin.Framework;

public sealed class FiniteStateMachine<TState, TEvent> : IStateMachine<TState, TEvent> where TState : struct, Enum where TEvent : struct, Enum
{
    sealed class Transition(TState to)
    {
        public readonly TState To = to;
        public Action? Action;
        /// <summary>
        /// Holds an action with one or two arguments, so the later registration replaces the
        /// earlier. The action without arguments has its own field and stays.
        /// </summary>
        public Delegate? ActionWithParameters;
    }

    readonly Dictionary<(TState From, TEvent Event), Transition> transitions = [];
    TState initialState, previousState, currentState;

    public event Action<TState>? OnStateChange;

    /// <summary>Raised for an event that has no transition from the current state.</summary>
    public event Action? Refused;

    /// <summary>Optional.</summary>
    public IKeltraLogger? Logger { get; set; }

    public TState State
    {
        get => currentState;
        set
        {
            // Equal values aren't filtered out: a transition from A to A raises OnStateChange and
            // makes A the previous state.
            previousState = currentState;
            Enter(value);
        }
    }

    public void Initialize(TState initialState)
    {
        this.initialState = initialState;
        Enter(initialState);
    }

    public void RollbackToPreviousState()
    {
        Logger?.I($"FSM : Rollback : {currentState} -> {previousState}");
        // Enter leaves previousState alone. After A to B, a rollback enters A, and a second one
        // enters A again and raises the event again.
        Enter(previousState);
    }

    public void AddTransition(TState from, TEvent evt, TState to, Action? action = null) => TransitionFor(from, evt, to).Action = action;

    public void AddTransition<TArg0>(TState from, TEvent evt, TState to, Action<TArg0> action) =>
        TransitionFor(from, evt, to).ActionWithParameters = action;

    public void AddTransition<TArg0, TArg1>(TState from, TEvent evt, TState to, Action<TArg0, TArg1> action) =>
        TransitionFor(from, evt, to).ActionWithParameters = action;

    public TState HandleEvent(TEvent evt)
    {
        // Kept for the log, because Take changes currentState.
        var from = currentState;
        if (Take(evt, "") is not { } transition) return currentState;
        if (transition.Action != null) transition.Action();
        else Logger?.I($"FSM : Action not found : {from} -> {transition.To} : [{evt}]");
        return currentState;
    }

    public TState HandleEvent<TArg0>(TEvent evt, TArg0 arg0)
    {
        // The argument's type must fit the registered action: an Action<int> called with a long
        // throws InvalidCastException, when the state has already changed.
        if (Take(evt, $" args({arg0})")?.ActionWithParameters is { } action) ((Action<TArg0>)action)(arg0);
        return currentState;
    }

    public TState HandleEvent<TArg0, TArg1>(TEvent evt, TArg0 arg0, TArg1 arg1)
    {
        if (Take(evt, $" args({arg0}, {arg1})")?.ActionWithParameters is { } action) ((Action<TArg0, TArg1>)action)(arg0, arg1);
        return currentState;
    }

    /// <summary>The transitions as a Graphviz diagram.</summary>
    public override string ToString()
    {
        var ways = transitions.Select(way => $"{way.Key.From} -> {way.Value.To} [ label = \"{way.Key.Event}\"];\n");
        // With two dollar signs, single braces are plain text. Of the three at the end, two close
        // the inserted value and one closes the graph.
        return $$"""
            digraph finite_state_machine {
            size="20, 20"

            node [shape = doublecircle]; {{initialState}};
            node [shape = point ]; qi

            node [shape = circle];
            qi->{{initialState}};
            {{string.Concat(ways)}}}
            """;
    }

    Transition TransitionFor(TState from, TEvent evt, TState to)
    {
        if (!transitions.TryGetValue((from, evt), out var transition)) transitions[(from, evt)] = transition = new(to);
        return transition;
    }

    Transition? Take(TEvent evt, string arguments)
    {
        if (!transitions.TryGetValue((currentState, evt), out var transition))
        {
            Logger?.E($"Transition not found for event {evt} from state {currentState}");
            // The state is unchanged here, and null tells HandleEvent to run no action.
            Refused?.Invoke();
            return null;
        }
        Logger?.I($"FSM : {currentState} -> {transition.To} : [{evt}]{arguments}");
        State = transition.To;
        return transition;
    }

    void Enter(TState state)
    {
        currentState = state;
        OnStateChange?.Invoke(state);
    }
}
