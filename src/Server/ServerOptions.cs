using System.Text.RegularExpressions;

namespace Quellin.Server;

/// <summary>What happens to what players have won.</summary>
public enum ProgressFault
{
    /// <summary>It can't be written, and ends with the server unless that changes.</summary>
    NotSaved,

    /// <summary>It couldn't be read. All is as it was when the server started before.</summary>
    FromLastStart,

    /// <summary>It couldn't be read, and there is no copy.</summary>
    Lost
}

/// <summary>How a local server is started.</summary>
public sealed partial record ServerOptions
{
    /// <summary>0 means any free port.</summary>
    public int HttpPort { get; init; }
    public int GamePort { get; init; }

    /// <summary>The folder of <c>server.json</c>. Only one server can use it at a time.</summary>
    public string DataFolder { get => field ?? SharedServer.Folder; init; }

    /// <summary>
    /// The folder in which the game keeps everything, also the server's data. Players who ask for their data are told of it. Null if the server
    /// wasn't started by the game.
    /// </summary>
    public string? GameFolder { get; init; }

    /// <summary>The signing key, 32 lower-case hexadecimal digits. Null to generate one and keep it.</summary>
    public string? Key
    {
        get;
        init => field = value is null || IsKey(value) ? value : throw new FormatException("A signing key has 32 lower-case hexadecimal digits.");
    }

    /// <summary>The same seed and the same choices give the same games.</summary>
    public int Seed { get; init; } = Random.Shared.Next();

    /// <summary>Waits and thinking times are divided by it. 0 means no waits and no time limits.</summary>
    public double Speed { get; init; } = 1;

    /// <summary>Allows test commands and the cheat panel.</summary>
    public bool IsDevelopment { get; init; }

    /// <summary>Used for the current time and for all waits.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>So many bytes of what the maker's services have taken are kept in <c>received.jsonl</c>, and as many in the file before it.</summary>
    public int ReceivedSize { get; init; } = 1 << 20;

    /// <summary>Gets errors that somebody can act on. Called from any thread.</summary>
    public Action<string> Log { get; init; } = Console.Error.WriteLine;

    /// <summary>Hears what players should know. Any thread may call it.</summary>
    public Action<ProgressFault> ProgressFailed { get; init; } = _ => { };

    internal static bool IsKey(string text) => Hexadecimal().IsMatch(text);

    [GeneratedRegex("^[0-9a-f]{32}$")]
    private static partial Regex Hexadecimal();
}
