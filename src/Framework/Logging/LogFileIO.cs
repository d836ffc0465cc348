using System.Globalization;
using System.Text;

namespace Quellin.Framework;

/// <summary>
/// The files of one logger. There is a new one each day and whenever one is full; the oldest are deleted. Errors are reported on the
/// console only, because logging them would fail again.
/// </summary>
sealed class LogFileIO(LoggerConfig config) : IDisposable
{
    const string DateFormat = "yyyyMMdd-HH.mm.ss.fff"; // sorts by age

    static readonly TimeSpan RetryDelay = TimeSpan.FromMinutes(1);

    FileStream? file;
    DateTimeOffset opened, failed;
    string current = ""; // the path of the open file

    DateTimeOffset Now => config.TimeProvider.GetUtcNow();

    bool IsFull => config.RotationThreshold > 0 && (file!.Position >= config.MaxFileSize || IsFarFromNow(opened, days: 1));

    public void Write(string line) => Try(() =>
    {
        if (file == null || IsFull) Open();
        file!.Write(Encoding.UTF8.GetBytes(line + '\n'));
    });

    /// <summary>Deletes old files. This also happens whenever a new one is opened.</summary>
    public void CleanUp() => Try(DeleteOldFiles);

    /// <summary>The content of all files, oldest first. May be called while another thread writes.</summary>
    public string Read() => string.Concat(Files().Select(Read));

    public void Dispose() => Close();

    static string Read(string path)
    {
        try
        {
            using var reader = new StreamReader(path, new FileStreamOptions { Share = FileShare.ReadWrite | FileShare.Delete });
            return reader.ReadToEnd();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Report("Cannot read stream", fault);
            return "";
        }
    }

    static void Report(string what, Exception fault) => Report($"{what} : {fault.Message}");

    static void Report(string fault)
    {
        try { Console.Error.WriteLine(fault); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { } // the console is closed
    }

    // After an error, such as a full disk, a new file is tried later, not for each line.
    void Try(Action work)
    {
        if (file == null && (Now - failed).Duration() < RetryDelay) return;
        try { work(); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Report(file == null ? "Cannot create streamWriter" : "Cannot flush streamWriter", fault);
            Close();
            failed = Now;
        }
    }

    void Open()
    {
        Close();
        for (opened = Now; File.Exists(PathOf(opened)); opened += TimeSpan.FromMilliseconds(1)) { }
        var options = new FileStreamOptions
        {
            Mode = FileMode.CreateNew,
            Access = FileAccess.Write,
            Share = FileShare.ReadWrite | FileShare.Delete,
            BufferSize = 0
        };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        current = PathOf(opened);
        file = new(current, options);
        DeleteOldFiles();
    }

    void Close()
    {
        file?.Dispose();
        file = null;
    }

    string PathOf(DateTimeOffset date) => Path.Combine(config.Path, config.LogPrefix + date.ToString(DateFormat) + ".log");

    // If the clock was set back, older files have later dates.
    IEnumerable<string> Files() => Directory.GetFiles(config.Path, config.LogPrefix + "*")
        .OrderBy(path => path == current).ThenBy(path => path, StringComparer.Ordinal);

    bool IsFarFromNow(DateTimeOffset date, int days) => (Now - date).Duration().Days >= days;

    void DeleteOldFiles()
    {
        long sum = 0;
        foreach (var (index, path) in Files().Reverse().Index())
        {
            var date = DateOf(path);
            bool isTooOld = config.RotationThreshold > 0 && date is { } opened && IsFarFromNow(opened, config.RotationThreshold);
            bool isKept = index < config.MaxArchiveFiles && !isTooOld;
            if (isKept && date != null)
            {
                sum += new FileInfo(path).Length;
                isKept = sum < config.MaxTotalLogSize;
            }
            if (!isKept) Delete(path);
        }
    }

    // Another program may be using the file.
    static void Delete(string path)
    {
        try { File.Delete(path); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Report("Cannot delete an old log file", fault); }
    }

    /// <returns>Null if the file's name contains no date.</returns>
    DateTimeOffset? DateOf(string path)
    {
        string date = Path.GetFileNameWithoutExtension(path)[config.LogPrefix.Length..];
        if (DateTimeOffset.TryParseExact(date, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var opened)) return opened;
        Report($"Error occured while checking a log file : {path}");
        return null;
    }
}
