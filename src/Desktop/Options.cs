using Quellin.Engine;
using Quellin.Game;

namespace Quellin.Desktop;

/// <summary>The command line options.</summary>
/// <param name="Folder">The folder for the game's files.</param>
/// <param name="Server">Null to start a server of the game's own.</param>
/// <param name="HasFacebook">Offers to sign in with Facebook.</param>
sealed record Options(string Folder, ServerAddress? Server = null, bool HasFacebook = false)
{
    public const string Usage = """
        Quellin [--data DIR] [--server URL] [--facebook]
        --data DIR     Settings, the account of a guest and the game's own server live in this folder.
        --server URL   Plays on this server. The environment variable GAME_KEY holds its signing key.
        --facebook     Offers to sign in with Facebook.
        """;

    static readonly string? Key = Computer.TakeFromEnvironment("GAME_KEY");

    /// <returns>Null if the arguments are invalid.</returns>
    public static Options? Read(string[] args) => Read(new(DataFolder.PlaceOf("Quellin")), args);

    static Options? Read(Options options, ReadOnlySpan<string> args) => args switch
    {
        [] => options,
        ["--data", var folder, .. var rest] => Read(options with { Folder = folder }, rest),
        ["--server", var address, .. var rest] when Find(address) is { } server => Read(options with { Server = server }, rest),
        ["--facebook", .. var rest] => Read(options with { HasFacebook = true }, rest),
        _ => null,
    };

    // Addresses contain tokens, so they may be sent unencrypted only within this machine.
    static ServerAddress? Find(string address) =>
        Key is { } key
        && Uri.TryCreate(address.TrimEnd('/') + '/', UriKind.Absolute, out var server)
        && (server.Scheme == Uri.UriSchemeHttps || server.Scheme == Uri.UriSchemeHttp && server.IsLoopback)
            ? new(server, key) : null;
}
