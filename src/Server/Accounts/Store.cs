using System.Collections.Concurrent;
using System.Text.Json;
using System.Threading.Channels;

namespace Quellin.Server;

/// <summary>The file <c>server.json</c>, which only its owner can read. A folder can be used by one server at a time.</summary>
sealed class Store : IAsyncDisposable
{
    // Virus scanners, backups and the like may hold a file for some seconds.
    const int WriteAttempts = 12;
    static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(0.25), ReadTimeout = WriteAttempts * RetryDelay;

    readonly ServerOptions options;
    readonly string path;
    readonly FileStream folderLock;
    readonly Channel<Draft> pending =
        Channel.CreateBounded<Draft>(new BoundedChannelOptions(1) { FullMode = BoundedChannelFullMode.DropOldest });
    readonly ConcurrentQueue<(long Number, TaskCompletionSource<bool> Done)> waiting = [];
    readonly Task writing;
    long drafts;
    bool isUnread; // the file is still there, although it couldn't be read

    /// <exception cref="IOException">Another server is using the folder.</exception>
    public Store(ServerOptions options)
    {
        this.options = options;
        string folder = options.DataFolder;
        path = Path.Combine(folder, "server.json");
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        folderLock = LockFolder(folder);
        writing = Task.Run(Write);
    }

    /// <summary>Whether a server is using the folder.</summary>
    public static bool IsInUse(string folder) => IsHeld(LockIn(folder));

    /// <summary>A copy of the file, made at the last start that could read it.</summary>
    string Copy => path + ".last";

    /// <summary>
    /// Null if there is nothing to read. A file that can't be read is put aside, and the copy of the last start takes its place.
    /// </summary>
    public SavedState? Read()
    {
        if (!File.Exists(path) && !File.Exists(Copy)) return null;
        if (TryRead(path) is { } state)
        {
            Try(() => Replace(Copy, File.ReadAllBytes(path)));
            return state;
        }
        isUnread = File.Exists(path) && !Try(SetAside);
        var last = File.Exists(Copy) ? TryRead(Copy) : null;
        options.ProgressFailed(last is null ? ProgressFault.Lost : ProgressFault.FromLastStart);
        return last;
    }

    /// <summary>Takes a copy at once and writes it on another thread.</summary>
    public void Save(SavedState state) =>
        pending.Writer.TryWrite(new(++drafts, JsonSerializer.SerializeToUtf8Bytes(state, SavedStateContext.Default.SavedState)));

    /// <summary>Like <see cref="Save"/>, for data that must not be lost.</summary>
    /// <returns>False if it couldn't be written. The task completes when this state or a later one is on the disk.</returns>
    public Task<bool> SaveSafely(SavedState state)
    {
        var done = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Enqueue((drafts + 1, done));
        Save(state);
        return done.Task;
    }

    public async ValueTask DisposeAsync()
    {
        pending.Writer.Complete();
        await writing;
        await folderLock.DisposeAsync();
    }

    static string LockIn(string folder) => Path.Combine(folder, "in-use");

    static FileStream LockFolder(string folder)
    {
        try { return new(LockIn(folder), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None); }
        catch (IOException error) { throw new IOException($"Another server is using {folder}.", error); }
    }

    SavedState? TryRead(string file)
    {
        try
        {
            SpinWait.SpinUntil(() => !IsHeld(file), ReadTimeout);
            return SavedState.Read(File.ReadAllBytes(file));
        }
        catch (Exception error) // the player must be able to play, whatever the file contains
        {
            options.Log($"{file} cannot be read: {error.Message}");
            return null;
        }
    }

    static bool IsHeld(string file)
    {
        try
        {
            File.OpenRead(file).Dispose();
            return false;
        }
        catch (Exception error) { return error is IOException and not FileNotFoundException; }
    }

    // Earlier files are kept, because one of them may contain what the player misses.
    void SetAside()
    {
        string aside = path + ".bad";
        for (int number = 2; File.Exists(aside); number++) aside = $"{path}.bad{number}";
        File.Move(path, aside);
    }

    async Task Write()
    {
        byte[] written = [], last = [];
        bool isFailing = false;
        await foreach (var (number, content) in pending.Reader.ReadAllAsync())
        {
            last = content;
            bool isWritten = last.AsSpan().SequenceEqual(written) || await TryWrite(last, isFailing ? 1 : WriteAttempts, isQuiet: isFailing);
            if (isWritten) written = last;
            else if (!isFailing) options.ProgressFailed(ProgressFault.NotSaved);
            isFailing = !isWritten;
            while (waiting.TryPeek(out var waiter) && waiter.Number <= number)
            {
                waiting.TryDequeue(out _);
                waiter.Done.SetResult(isWritten);
            }
        }
        if (isFailing) await TryWrite(last, WriteAttempts, isQuiet: true);
    }

    async Task<bool> TryWrite(byte[] content, int attempts, bool isQuiet)
    {
        for (int attempt = 1; attempt < attempts; attempt++)
        {
            if (Try(() => Overwrite(content), isQuiet: true)) return true;
            await Task.Delay(RetryDelay);
        }
        return Try(() => Overwrite(content), isQuiet);
    }

    bool Try(Action work, bool isQuiet = false)
    {
        try { work(); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!isQuiet) options.Log($"{path} cannot be written: {error.Message}");
            return false;
        }
        return true;
    }

    void Overwrite(byte[] content)
    {
        if (isUnread && File.Exists(path)) SetAside(); // another program may have held it, and it may contain what the player misses
        isUnread = false;
        Replace(path, content);
    }

    // Replaces the file in one step, so that a power failure leaves either the old or the new one.
    static void Replace(string path, byte[] content)
    {
        using (var file = new FileStream(path + ".new", PrivateFile.Write(FileMode.Create)))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }

    readonly record struct Draft(long Number, byte[] Content);
}
