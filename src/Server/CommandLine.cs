/*
 * Reads the server's arguments into ServerOptions, one option at a time: each step matches the
 * front of the list, changes a copy of the options and passes it on with the remaining arguments.
 * If an option appears twice, the later one wins. An unknown option, a missing value or a
 * malformed number throws, and the public Read turns that into null.
 */
using System.Globalization;

namespace Quellin.Server;

/// <summary>How the server is started as a program of its own.</summary>
static class CommandLine
{
    public const string Usage = """
        Quellin.Server [--http-port N] [--game-port N] [--data DIR] [--seed N] [--speed N] [--dev]
        The environment variable GAME_KEY may hold the signing key: 32 lower-case hexadecimal digits.
        """;

    /// <returns>Null if the arguments are invalid.</returns>
    public static ServerOptions? Read(string[] args)
    {
        try
        {
            var options = Read(new() { HttpPort = SharedServer.Port, Key = Environment.GetEnvironmentVariable("GAME_KEY") }, args);
            // With "--http-port 8000" alone the game port becomes 8001. If the HTTP port is 0, the
            // game port stays 0 too.
            bool needsGamePort = options is { HttpPort: > 0, GamePort: 0 };
            return needsGamePort ? options with { GamePort = options.HttpPort + 1 } : options;
        }
        catch (FormatException) { return null; }
        catch (OverflowException) { return null; }
    }

    static ServerOptions Read(ServerOptions options, ReadOnlySpan<string> args) => args switch
    {
        [] => options,
        ["--dev", .. var rest] => Read(options with { IsDevelopment = true }, rest),
        ["--data", { Length: > 0 } folder, .. var rest] => Read(options with { DataFolder = folder }, rest),
        ["--http-port", var port, .. var rest] => Read(options with { HttpPort = Port(port) }, rest),
        ["--game-port", var port, .. var rest] => Read(options with { GamePort = Port(port) }, rest),
        ["--seed", var seed, .. var rest] => Read(options with { Seed = int.Parse(seed, CultureInfo.InvariantCulture) }, rest),
        ["--speed", var speed, .. var rest] => Read(options with { Speed = Speed(speed) }, rest),
        _ => throw new FormatException(),
    };

    /// <summary>
    /// Parsing as ushort limits a port to 0 to 65535, and without any number styles a sign or a
    /// space is a FormatException.
    /// </summary>
    static int Port(string text) => ushort.Parse(text, NumberStyles.None, CultureInfo.InvariantCulture);

    /// <summary>
    /// The decimal sign is a point whatever the system's language: "1.5" is read, while "-2" and
    /// "1e3" are refused.
    /// </summary>
    static double Speed(string text) => double.Parse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture);
}
