namespace Quellin.Framework;

/// <summary>Changes its state by events. Each state has at most one transition for each event.</summary>
public interface IStateMachine<TState, TEvent>
{
    event Action<TState>? OnStateChange;

    /// <summary>Setting it runs no transition. This is for states that the server reports.</summary>
    TState State { get; set; }

    void Initialize(TState initialState);

    /// <summary>Returns to the state before the last change. Calling it twice has no further effect.</summary>
    void RollbackToPreviousState();

    /// <summary>If there already is a transition for this event, its target stays and only the action is replaced.</summary>
    void AddTransition(TState from, TEvent evt, TState to, Action? action = null);

    /// <inheritdoc cref="AddTransition(TState, TEvent, TState, Action)"/>
    void AddTransition<TArg0>(TState from, TEvent evt, TState to, Action<TArg0> action);

    /// <inheritdoc cref="AddTransition(TState, TEvent, TState, Action)"/>
    void AddTransition<TArg0, TArg1>(TState from, TEvent evt, TState to, Action<TArg0, TArg1> action);

    /// <summary>Changes the state and then runs the transition's action, if it takes the same number of arguments.</summary>
    /// <returns>The state after the action.</returns>
    TState HandleEvent(TEvent evt);

    /// <inheritdoc cref="HandleEvent(TEvent)"/>
    TState HandleEvent<TArg0>(TEvent evt, TArg0 arg0);

    /// <inheritdoc cref="HandleEvent(TEvent)"/>
    TState HandleEvent<TArg0, TArg1>(TEvent evt, TArg0 arg0, TArg1 arg1);
}
