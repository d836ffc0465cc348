using System.Net.NetworkInformation;

namespace Quellin.Game;

/// <summary>A server's address. The key signs each request, and the server has the same one.</summary>
public sealed record ServerAddress(Uri HttpBase, string SigningKey)
{
    /// <summary>Leaves out the key, because records are written to logs.</summary>
    public override string ToString() => HttpBase.ToString();
}

/// <summary>The test server is for developers and allows cheats.</summary>
public enum ServerType { Production, Test }

/// <summary>Starts the game's server and knows its address. A local server needs a moment to start.</summary>
/// <param name="start">Called for each login, because a server may have ended. Returns the one that is running.</param>
public sealed class GameServer(Func<ServerType, Task<ServerAddress>> start)
{
    ServerType type;
    Task<ServerAddress> started = null!; // set by Start, which the game calls first
    Task<ServerAddress> latest = null!; // the next one, until it has succeeded

    /// <summary>Uses the same running server for both types.</summary>
    public GameServer(ServerAddress address) : this(_ => Task.FromResult(address)) { }

    /// <summary>Whether players can sign in with Facebook.</summary>
    public bool HasFacebook { get; init; }

    /// <summary>Whether the server has started, so that its address is known.</summary>
    public bool HasStarted => started.IsCompletedSuccessfully;

    /// <summary>Available after <see cref="Reach"/> has ended. Before that, whoever asks has to wait.</summary>
    public Uri HttpBase => started.Result.HttpBase;

    /// <inheritdoc cref="HttpBase"/>
    public string SigningKey => started.Result.SigningKey;

    /// <summary>Why the server hasn't started, or null.</summary>
    public string? StartFault => latest.Exception?.InnerException?.Message;

    /// <summary>Whether the server can be reached. A server on this machine needs no network.</summary>
    public bool IsWithinReach => !HasStarted || HttpBase.IsLoopback || HasNetwork();

    /// <summary>Whether the computer is connected to a network.</summary>
    public Func<bool> HasNetwork { get; init; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>Raised on any thread, with the title and the text of a message for the player.</summary>
    public event Action<string, string>? Warned;

    public void Warn(string title, string text) => Warned?.Invoke(title, text);

    public void Start(ServerType type)
    {
        this.type = type;
        started = latest = start(type);
    }

    /// <summary>Waits until the server runs. One that has ended is started again.</summary>
    public async Task Reach()
    {
        // Reading the exception also keeps it out of the log, where exceptions that nobody has read end up.
        if (latest.Exception != null || latest.IsCompleted) latest = start(type);
        var reached = latest;
        await reached;
        started = reached;
    }
}
