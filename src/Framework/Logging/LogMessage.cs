namespace Quellin.Framework;

public enum LogType { Debug, Info, Warning, Error }

/// <summary>The names of loggers besides the game's own.</summary>
public enum LogFileType { Iap }

/// <summary>A message that waits to be written. Formatting takes time, so it is left to the writing thread.</summary>
readonly record struct LogMessage(DateTimeOffset Date, LogType Type, string? Message)
{
    const int MaxLength = 100_000;

    public override string ToString() => $"{Date:yyyyMMdd HH:mm:ss.fff} | {Type.ToString()[0]} | {Secrets.Mask(Cut(Message ?? ""))}";

    // The text is cut before masking, so that a secret that begins before the cut is still recognised.
    static string Cut(string message) => message.Length <= MaxLength ? message : $"{message[..MaxLength]} … ({message.Length} letters)";
}
