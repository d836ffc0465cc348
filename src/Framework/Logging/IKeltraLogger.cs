namespace Quellin.Framework;

/// <summary>Takes lines from any thread and never lets the caller wait for the disk.</summary>
public interface IKeltraLogger
{
    /// <summary>Hears each line that goes to the files, on the thread that writes them.</summary>
    event Action<string>? LogListener;

    /// <summary>Hears each exception that is logged as an error, at once and on the thread that logs it.</summary>
    event Action<Exception>? FaultListener;

    void Initialize(LoggerConfig config);

    /// <summary>For whoever develops the game: never in a file.</summary>
    void D(string log);

    void I(string? log, Exception? e = null);
    void W(string? log, Exception? e = null);
    void E(string? log, Exception? e = null);

    /// <summary>Copies all lines to the console too.</summary>
    void EnableConsoleLogs();

    /// <summary>Also takes what goes wrong where nobody catches it.</summary>
    void EnableNativeLogs();

    /// <summary>Everything in the kept files, oldest first.</summary>
    string ReadLogs();
}
