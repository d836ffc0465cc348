using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

public sealed class CancellationTokenSource : IDisposable
{
    readonly List<Action> callbacks = [];
    bool isDisposed;

    public bool IsCancellationRequested { get; internal set; }

    public CancellationToken Token => isDisposed ? throw new ObjectDisposedException(nameof(Token), "The token source has been disposed.") : new(this);

    /// <summary>Runs the callbacks here and now, in the order of registration, once. Who registers later isn't called.</summary>
    public void Cancel()
    {
        if (!Preconditions.False(isDisposed, "The token source has been disposed.") || IsCancellationRequested) return;
        IsCancellationRequested = true;
        for (var i = 0; i < callbacks.Count; i++) callbacks[i](); // one may register another
    }

    public void Register(Action callback) => callbacks.Add(callback);
    public void Dispose() => isDisposed = true;
}

/// <summary>The default one is never cancelled.</summary>
public readonly struct CancellationToken(CancellationTokenSource? source)
{
    public CancellationToken(bool canceled) : this(new CancellationTokenSource { IsCancellationRequested = canceled }) { }

    public bool IsCancellationRequested => source is { IsCancellationRequested: true };

    public void Register(Action callback) => source?.Register(callback);
}
