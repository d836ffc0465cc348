using Quellin.Engine;
using Quellin.Game;

namespace Quellin.Desktop;

/// <summary>The command line options.</summary>
/// <param name="Player">The name of one of several players on this computer, who share a server.</param>
/// <param name="Folder">The folder for the game's files. Null to use the one in the player's home.</param>
/// <param name="Server">The address of another server.</param>
/// <param name="HasFacebook">Offers to sign in with Facebook.</param>
sealed record Options(string? Player = null, string? Folder = null, ServerAddress? Server = null, bool HasFacebook = false)
{
    const string Usage = """
        Quellin [--data DIR] [--server URL] [--facebook]
        Quellin --players NAME NAME...

        --data DIR: keeps the settings, the guest account and the local server's data in this folder.
        --server URL: connects to this server. Its signing key must be in the environment variable GAME_KEY.
        --facebook: offers to sign in with Facebook.
        --players NAME NAME...: opens a window for each player. They can play at the same table, and each has an account.
        """;

    /// <summary>Opens a window for each of them. Null for the window of one player.</summary>
    public IReadOnlyList<string>? Players { get; init; }

    /// <summary>Runs the server that they share, without a window.</summary>
    public bool IsSharedServer { get; init; }

    public string Title => Player == null ? "Quellin" : $"{Player} - Quellin";

    static readonly string? Key = Computer.TakeFromEnvironment("GAME_KEY");

    /// <exception cref="FormatException">The arguments are invalid. The message explains them.</exception>
    public static Options Read(ReadOnlySpan<string> args)
    {
        var options = Read(new(), args);
        // The server of several players looks for them only in their own folders.
        return options is { Player: not null, Folder: not null } ? throw new FormatException(Usage) : options;
    }

    /// <exception cref="IOException">The player's home has no place for it.</exception>
    public string FindFolder() => Folder ?? (Player == null ? DataFolder.PlaceOf("Quellin") : Party.FolderOf(Player));

    /// <summary>Null if the game starts a server of its own.</summary>
    public Func<ServerType, Task<ServerAddress>>? FindServer =>
        Server != null ? _ => Task.FromResult(Server)
        : Player != null ? _ => Party.FindServer()
        : null;

    static Options Read(Options options, ReadOnlySpan<string> args) => args switch
    {
        [] => options,
        ["--players", _, ..] when args[1..].ToArray() is var names && names.All(IsFileName) => options with { Players = names },
        [Party.ServerOption] => options with { IsSharedServer = true },
        ["--player", var name, .. var rest] when IsFileName(name) => Read(options with { Player = name }, rest),
        ["--data", { Length: > 0 } folder, .. var rest] => Read(options with { Folder = folder }, rest),
        ["--server", var address, .. var rest] when IsSafe(address) => Read(options with { Server = new(new(address.TrimEnd('/') + '/'), FindKey()) }, rest),
        ["--facebook", .. var rest] => Read(options with { HasFacebook = true }, rest),
        _ => throw new FormatException(Usage),
    };

    static bool IsFileName(string name) => name.Trim(' ', '.') != "" && name[0] != '-' && Path.GetFileName(name) == name && !name.AsSpan().ContainsAny('"', '\\');

    // Addresses contain tokens, so they may be sent unencrypted only within this machine.
    static bool IsSafe(string address) => Uri.TryCreate(address, UriKind.Absolute, out var server)
        && (server.Scheme == Uri.UriSchemeHttps || server.Scheme == Uri.UriSchemeHttp && server.IsLoopback);

    static string FindKey() => Key ?? throw new FormatException("The server's signing key is missing. Put it in the environment variable GAME_KEY.");
}
