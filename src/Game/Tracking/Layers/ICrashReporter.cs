using System.Text;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Collects information for the report of a crash. Can be used on any thread.</summary>
public interface ICrashReporter
{
    void SetUserId(string userId);
    void Log(string line);

    /// <summary>For exceptions that were handled.</summary>
    void LogException(Exception fault);
}

/// <summary>
/// Writes a report to the player's folder when the game crashes, so that he can send it to the support. It replaces the previous one.
/// </summary>
public sealed class LocalCrashReporter : ICrashReporter, IDisposable
{
    const string FileName = "crash-report.txt";

    readonly DataFolder folder;
    readonly RecentItems<string> lines = new(200);
    readonly RecentItems<Exception> faults = new(8);
    volatile string userId = "";

    public LocalCrashReporter(DataFolder folder)
    {
        this.folder = folder;
        AppDomain.CurrentDomain.UnhandledException += OnCrash; // subscribed after the logger, which first passes on its last lines
    }

    public IReadOnlyList<Exception> Faults => faults.ToList();

    public void SetUserId(string userId) => this.userId = userId;
    public void Log(string line) => lines.Add(line);
    public void LogException(Exception fault) => faults.Add(fault);

    /// <summary>Returns after the file was written, because the process ends then.</summary>
    public void Write(object crash) => folder.WriteNow(FileName, Encoding.UTF8.GetBytes(Describe(crash)));

    public void Dispose() => AppDomain.CurrentDomain.UnhandledException -= OnCrash;

    void OnCrash(object sender, UnhandledExceptionEventArgs crash) => Write(crash.ExceptionObject);

    string Describe(object crash)
    {
        string[] report =
        [
            $"User: {userId}", $"Crash: {crash}", "",
            "Faults before:", .. faults.ToList().Select(fault => $"{fault}"), "",
            "Log:", .. lines.ToList()
        ];
        return Secrets.Mask(string.Join('\n', report));
    }
}
