using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading.Channels;

namespace Quellin.Server;

/// <summary>What outlives the server.</summary>
sealed partial class SavedState
{
    /// <summary>The signing key that the server made for itself.</summary>
    public required string Key { get; init; }

    /// <summary>The last day that has begun by the server's calendar.</summary>
    public DateOnly Today { get; set; }

    /// <summary>By how many days tests have moved the calendar on.</summary>
    public int DaysAhead { get; set; }

    public IReadOnlyList<Account> Accounts { get; set; } = [];
}

[JsonSourceGenerationOptions(UseStringEnumConverter = true)]
[JsonSerializable(typeof(SavedState))]
sealed partial class SavedStateContext : JsonSerializerContext;

/// <summary>The file <c>server.json</c>, for its owner's eyes only. A folder belongs to one server at a time.</summary>
sealed class Store : IAsyncDisposable
{
    const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    readonly string path;
    readonly Action<string> log;
    readonly FileStream guard;
    readonly Channel<Draft> pending =
        Channel.CreateBounded<Draft>(new BoundedChannelOptions(1) { FullMode = BoundedChannelFullMode.DropOldest });
    readonly ConcurrentQueue<(long Number, TaskCompletionSource<bool> Done)> waiting = [];
    readonly Task writing;
    long drafts;

    /// <exception cref="IOException">Another server has the folder.</exception>
    public Store(string folder, Action<string> log)
    {
        (path, this.log) = (Path.Combine(folder, "server.json"), log);
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, OwnerOnly | UnixFileMode.UserExecute);
        guard = Guard(folder);
        writing = Task.Run(Write);
    }

    /// <summary>Nothing if there is no file yet, or none that can be read: that one is put aside.</summary>
    public SavedState? Read()
    {
        if (!File.Exists(path)) return null;
        try
        {
            using var file = File.OpenRead(path);
            return JsonSerializer.Deserialize(file, SavedStateContext.Default.SavedState);
        }
        catch (JsonException error)
        {
            File.Move(path, path + ".bad", overwrite: true);
            log($"{path} cannot be read and is now {path}.bad: {error.Message}");
            return null;
        }
    }

    /// <summary>Takes a copy at once and writes it on another thread.</summary>
    public void Save(SavedState state) =>
        pending.Writer.TryWrite(new(++drafts, JsonSerializer.SerializeToUtf8Bytes(state, SavedStateContext.Default.SavedState)));

    /// <summary>The same for what must not get lost.</summary>
    /// <returns>False if it could not be written. It is done when the disk has it, or a later copy.</returns>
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
        await guard.DisposeAsync();
    }

    static FileStream Guard(string folder)
    {
        try { return new(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None); }
        catch (IOException error) { throw new IOException($"Another server uses {folder}.", error); }
    }

    async Task Write()
    {
        byte[] written = [];
        await foreach (var (number, content) in pending.Reader.ReadAllAsync())
        {
            bool isWritten = content.AsSpan().SequenceEqual(written) || TryReplace(content);
            if (isWritten) written = content;
            while (waiting.TryPeek(out var waiter) && waiter.Number <= number)
            {
                waiting.TryDequeue(out _);
                waiter.Done.SetResult(isWritten);
            }
        }
    }

    bool TryReplace(byte[] content)
    {
        try
        {
            Replace(content);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            log($"{path} cannot be written: {error.Message}");
            return false;
        }
    }

    // In one step: a power cut leaves the old file or the new one.
    void Replace(byte[] content)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        using (var file = new FileStream(path + ".new", options))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }

    readonly record struct Draft(long Number, byte[] Content);
}
