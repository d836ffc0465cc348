namespace Quellin.Framework;

/// <summary>Goes from state to state by events. For each state and event there is one way at most.</summary>
public interface IStateMachine<TState, TEvent>
{
    event Action<TState>? OnStateChange;

    /// <summary>Setting it takes no transition, for when the server says where the game stands.</summary>
    TState State { get; set; }

    void Initialize(TState initialState);

    /// <summary>A second one does the same.</summary>
    void RollbackToPreviousState();

    /// <summary>Where there is a way already, its target stays and only the action is replaced.</summary>
    void AddTransition(TState from, TEvent evt, TState to, Action? action = null);

    /// <inheritdoc cref="AddTransition(TState, TEvent, TState, Action)"/>
    void AddTransition<TArg0>(TState from, TEvent evt, TState to, Action<TArg0> action);

    /// <inheritdoc cref="AddTransition(TState, TEvent, TState, Action)"/>
    void AddTransition<TArg0, TArg1>(TState from, TEvent evt, TState to, Action<TArg0, TArg1> action);

    /// <summary>Changes the state and then runs the action that takes as many arguments, if there is one. Gives the state after that.</summary>
    TState HandleEvent(TEvent evt);

    /// <inheritdoc cref="HandleEvent(TEvent)"/>
    TState HandleEvent<TArg0>(TEvent evt, TArg0 arg0);

    /// <inheritdoc cref="HandleEvent(TEvent)"/>
    TState HandleEvent<TArg0, TArg1>(TEvent evt, TArg0 arg0, TArg1 arg1);
}
