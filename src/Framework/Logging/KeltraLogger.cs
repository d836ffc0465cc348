/*
 * Callers append to one list while the writer thread works through another; the two are swapped
 * under the gate, so formatting and disk access happen outside the lock. Initialize must come
 * first, as it creates the files and starts the thread. That thread runs Write, which repeats Take
 * until disposal is signalled and no message is left. Dispose gives that signal and waits for the
 * thread to end.
 */
namespace Quellin.Framework;

/// <summary>Messages are queued in memory and written by another thread. Messages before <see cref="Initialize"/> are dropped.</summary>
public sealed class KeltraLogger : IKeltraLogger, IDisposable
{
    readonly object gate = new();
    /// <summary>
    /// The first is guarded by the gate; the second belongs to the writer thread, which reads and
    /// clears it without the lock.
    /// </summary>
    List<LogMessage> waiting = [], writing = [];
    LoggerConfig? config;
    LogFileIO? files;
    Thread? writer;
    bool isDisposed, logsCrashes;
    volatile bool copiesToConsole;

    public event Action<string>? LogListener;
    public event Action<Exception>? FaultListener;

    public void Initialize(LoggerConfig config)
    {
        if (writer != null) return;
        this.config = config;
        files = new(config);
        writer = new(Write) { IsBackground = true, Name = $"Log {config.LogPrefix}" };
        writer.Start();
    }

    public void D(string log)
    {
        if (config?.IsProductionMode == false) Add(LogType.Debug, log, null);
    }

    public void I(string? log, Exception? e = null) => Add(LogType.Info, log, e);
    public void W(string? log, Exception? e = null) => Add(LogType.Warning, log, e);

    public void E(string? log, Exception? e = null)
    {
        Add(LogType.Error, log, e);
        if (e != null) FaultListener?.Invoke(e);
    }

    public void EnableConsoleLogs() => copiesToConsole = true;

    public void EnableNativeLogs()
    {
        if (logsCrashes) return;
        logsCrashes = true;
        AppDomain.CurrentDomain.UnhandledException += LogCrash;
        TaskScheduler.UnobservedTaskException += LogUnobserved;
    }

    public string ReadLogs() => files?.Read() ?? "";

    /// <summary>Writes the queued messages.</summary>
    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= LogCrash;
        TaskScheduler.UnobservedTaskException -= LogUnobserved;
        lock (gate)
        {
            isDisposed = true;
            Monitor.Pulse(gate);
        }
        writer?.Join();
    }

    void LogCrash(object sender, UnhandledExceptionEventArgs crash)
    {
        E("The game has crashed.", crash.ExceptionObject as Exception);
        // The writer is a background thread and would die with the process, so this waits until
        // the crash is written.
        Dispose();
    }

    void LogUnobserved(object? sender, UnobservedTaskExceptionEventArgs task) => E("Nobody waited for this.", task.Exception);

    void Add(LogType type, string? log, Exception? e)
    {
        if (config == null) return;
        // The time is taken on the logging thread, because the message may be written later.
        var message = new LogMessage(config.TimeProvider.GetLocalNow(), type, e == null ? log : $"{log}\n{e}");
        lock (gate)
        {
            waiting.Add(message);
            // The writer sleeps only while the list is empty, so just the first message has to
            // wake it.
            if (waiting.Count == 1) Monitor.Pulse(gate);
        }
    }

    void Write()
    {
        files!.CleanUp(); // otherwise old files would stay until something is logged
        while (Take())
        {
            foreach (var message in writing) Write(message);
            writing.Clear();
        }
        files.Dispose();
    }

    bool Take()
    {
        lock (gate)
        {
            while (waiting.Count == 0 && !isDisposed) Monitor.Wait(gate);
            (waiting, writing) = (writing, waiting);
            // False only after disposal with nothing queued, so messages from before Dispose get
            // one more round.
            return writing.Count > 0;
        }
    }

    // An exception here must not prevent the following lines.
    void Write(LogMessage message)
    {
        try
        {
            string line = message.ToString();
            if (copiesToConsole || message.Type == LogType.Debug) Console.WriteLine(line);
            if (message.Type == LogType.Debug) return;
            // The file comes first, so a listener that throws can't cost the line.
            files!.Write(line);
            LogListener?.Invoke(line);
        }
        catch (Exception fault) { Console.Error.WriteLine($"A listener to the log failed : {fault}"); }
    }
}
