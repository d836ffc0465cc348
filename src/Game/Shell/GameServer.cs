using System.Net.NetworkInformation;

namespace Quellin.Game;

/// <summary>Where a server is. The key signs each request; the server has the same one.</summary>
public sealed record ServerAddress(Uri HttpBase, string SigningKey)
{
    /// <summary>Without the key: records end in logs.</summary>
    public override string ToString() => HttpBase.ToString();
}

/// <summary>Developers have a server of their own, where they may cheat.</summary>
public enum ServerType { Production, Test }

/// <summary>Whom the game talks to. A server that it brings along takes a moment to get up.</summary>
/// <param name="start">Called once, and again when it has failed and the player tries once more.</param>
public sealed class GameServer(Func<ServerType, Task<ServerAddress>> start)
{
    ServerType type;
    Task<ServerAddress> started = null!; // the game starts it before all else

    /// <summary>One server for all.</summary>
    public GameServer(ServerAddress address) : this(_ => Task.FromResult(address)) { }

    /// <summary>Players may bring their accounts from Facebook.</summary>
    public bool HasFacebook { get; init; }

    /// <summary>Known when <see cref="Reach"/> has ended.</summary>
    public Uri HttpBase => started.Result.HttpBase;

    /// <inheritdoc cref="HttpBase"/>
    public string SigningKey => started.Result.SigningKey;

    /// <summary>A server on this machine needs no network.</summary>
    public bool IsWithinReach => !started.IsCompletedSuccessfully || HttpBase.IsLoopback || HasNetwork();

    /// <summary>Whether the computer is connected to anything at all.</summary>
    public Func<bool> HasNetwork { get; init; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>The player should know something: a title and a text. Any thread may tell it.</summary>
    public event Action<string, string>? Warned;

    public void Warn(string title, string text) => Warned?.Invoke(title, text);

    public void Start(ServerType type) => (this.type, started) = (type, start(type));

    public Task Reach() => started = started.IsFaulted ? start(type) : started;
}
