namespace Quellin.Framework;

/// <summary>Can be called from any thread and never makes the caller wait for the disk.</summary>
public interface IKeltraLogger
{
    /// <summary>Raised for each line that is written to the files, on the writing thread.</summary>
    event Action<string>? LogListener;

    /// <summary>Raised at once for each exception that is logged as an error, on the thread that logs it.</summary>
    event Action<Exception>? FaultListener;

    void Initialize(LoggerConfig config);

    /// <summary>A message for developers. It is never written to a file.</summary>
    void D(string log);

    void I(string? log, Exception? e = null);
    void W(string? log, Exception? e = null);
    void E(string? log, Exception? e = null);

    /// <summary>Writes all lines to the console, too.</summary>
    void EnableConsoleLogs();

    /// <summary>Also logs unhandled exceptions.</summary>
    void EnableNativeLogs();

    /// <summary>The content of all log files, oldest first.</summary>
    string ReadLogs();
}
