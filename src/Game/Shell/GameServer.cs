namespace Quellin.Game;

/// <summary>Where a server is. The key signs each request; the server has the same one.</summary>
public sealed record ServerAddress(Uri HttpBase, string SigningKey)
{
    /// <summary>Without the key: records end in logs.</summary>
    public override string ToString() => HttpBase.ToString();
}

/// <summary>Whom the game talks to. A server that it brings along takes a moment to get up.</summary>
public sealed class GameServer
{
    readonly Func<Task<ServerAddress>> start;
    Task<ServerAddress> started;

    /// <param name="start">Called at once, and again when it has failed and the player tries once more.</param>
    public GameServer(Func<Task<ServerAddress>> start) => (this.start, started) = (start, start());

    public GameServer(ServerAddress address) : this(() => Task.FromResult(address)) { }

    /// <summary>Players may bring their accounts from Facebook.</summary>
    public bool HasFacebook { get; init; }

    /// <summary>Known when <see cref="Reach"/> has ended.</summary>
    public Uri HttpBase => started.Result.HttpBase;

    /// <inheritdoc cref="HttpBase"/>
    public string SigningKey => started.Result.SigningKey;

    public Task Reach() => started = started.IsFaulted ? start() : started;
}
