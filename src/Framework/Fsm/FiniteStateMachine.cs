namespace Quellin.Framework;

public sealed class FiniteStateMachine<TState, TEvent> : IStateMachine<TState, TEvent> where TState : struct, Enum where TEvent : struct, Enum
{
    sealed class Transition(TState to)
    {
        public readonly TState To = to;
        public Action? Action;
        public Delegate? ActionWithParameters;
    }

    readonly Dictionary<(TState From, TEvent Event), Transition> transitions = [];
    TState initialState, previousState, currentState;

    public event Action<TState>? OnStateChange;

    /// <summary>An event came for which the state has no way.</summary>
    public event Action? Refused;

    /// <summary>Without one it says nothing.</summary>
    public IKeltraLogger? Logger { get; set; }

    public TState State
    {
        get => currentState;
        set
        {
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
        Enter(previousState);
    }

    public void AddTransition(TState from, TEvent evt, TState to, Action? action = null) => Way(from, evt, to).Action = action;

    public void AddTransition<TArg0>(TState from, TEvent evt, TState to, Action<TArg0> action) =>
        Way(from, evt, to).ActionWithParameters = action;

    public void AddTransition<TArg0, TArg1>(TState from, TEvent evt, TState to, Action<TArg0, TArg1> action) =>
        Way(from, evt, to).ActionWithParameters = action;

    public TState HandleEvent(TEvent evt)
    {
        var from = currentState;
        if (Take(evt, "") is not { } way) return currentState;
        if (way.Action != null) way.Action();
        else Logger?.I($"FSM : Action not found : {from} -> {way.To} : [{evt}]");
        return currentState;
    }

    public TState HandleEvent<TArg0>(TEvent evt, TArg0 arg0)
    {
        if (Take(evt, $" args({arg0})")?.ActionWithParameters is { } action) ((Action<TArg0>)action)(arg0);
        return currentState;
    }

    public TState HandleEvent<TArg0, TArg1>(TEvent evt, TArg0 arg0, TArg1 arg1)
    {
        if (Take(evt, $" args({arg0}, {arg1})")?.ActionWithParameters is { } action) ((Action<TArg0, TArg1>)action)(arg0, arg1);
        return currentState;
    }

    /// <summary>A picture of it in the language of Graphviz.</summary>
    public override string ToString()
    {
        var ways = transitions.Select(way => $"{way.Key.From} -> {way.Value.To} [ label = \"{way.Key.Event}\"];\n");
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

    Transition Way(TState from, TEvent evt, TState to)
    {
        if (!transitions.TryGetValue((from, evt), out var way)) transitions[(from, evt)] = way = new(to);
        return way;
    }

    Transition? Take(TEvent evt, string arguments)
    {
        if (!transitions.TryGetValue((currentState, evt), out var way))
        {
            Logger?.E($"Transition not found for event {evt} from state {currentState}");
            Refused?.Invoke();
            return null;
        }
        Logger?.I($"FSM : {currentState} -> {way.To} : [{evt}]{arguments}");
        State = way.To;
        return way;
    }

    void Enter(TState state)
    {
        currentState = state;
        OnStateChange?.Invoke(state);
    }
}
