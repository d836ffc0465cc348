namespace Quellin.Framework;

public enum LogType { Debug, Info, Warning, Error }

/// <summary>The names of further loggers beside the game's own.</summary>
public enum LogFileType { Iap }

/// <summary>A line on its way to the files. All that takes time is left to whoever writes it.</summary>
readonly record struct LogMessage(DateTimeOffset Date, LogType Type, string? Message)
{
    const int MostLetters = 100_000;

    public override string ToString() => $"{Date:yyyyMMdd HH:mm:ss.fff} | {Type.ToString()[0]} | {Secrets.Mask(Cut(Message ?? ""))}";

    // Before masking: a secret that begins before the cut is masked to its end.
    static string Cut(string message) => message.Length <= MostLetters ? message : $"{message[..MostLetters]} … ({message.Length} letters)";
}
