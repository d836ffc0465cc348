using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

public sealed class CancellationTokenSource : IDisposable
{
    readonly List<Action> callbacks = [];
    bool isDisposed;

    public bool IsCancellationRequested { get; internal set; }

    public CancellationToken Token => isDisposed ? throw new ObjectDisposedException(nameof(Token), "The token source has been disposed.") : new(this);

    /// <summary>Runs the callbacks synchronously, in the order of registration, once. Callbacks that are registered later aren't called.</summary>
    public void Cancel()
    {
        if (!Preconditions.False(isDisposed, "The token source has been disposed.") || IsCancellationRequested) return;
        IsCancellationRequested = true;
        for (var i = 0; i < callbacks.Count; i++) callbacks[i](); // callbacks may register further ones
    }

    public void Register(Action callback) => callbacks.Add(callback);
    public void Dispose() => isDisposed = true;
}

/// <summary>The default value is never cancelled.</summary>
public readonly struct CancellationToken(CancellationTokenSource? source)
{
    public CancellationToken(bool canceled) : this(new CancellationTokenSource { IsCancellationRequested = canceled }) { }

    public bool IsCancellationRequested => source is { IsCancellationRequested: true };

    public void Register(Action callback) => source?.Register(callback);
}
