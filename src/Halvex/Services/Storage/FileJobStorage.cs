using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Stores each batch in a text file. Files are accessed on a separate thread.</summary>
public class FileJobStorage<TJob> : JobStorageBase<TJob> where TJob : class
{
    const int MaxWaitingWrites = 100_000, LoadedPerFrame = 250;

    static readonly Lock gate = new();
    static readonly Dictionary<string, FileJobStorage<TJob>> instances = [];

    // The default encoding throws an exception for invalid surrogates.
    static readonly Encoding encoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);

    readonly MainLoop loop = MainLoop.Current;
    readonly SingleThreadDispatcher files = new(MaxWaitingWrites);
    readonly string folder, fileName;
    readonly Dictionary<int, List<TJob>> unwritten = []; // by batch. Only for the files' thread, like the next one
    readonly List<string> doneFiles = [];
    int queued;
    (string Path, Queue<TJob> Jobs)? loading; // the file that is being loaded, and the jobs that its owner hasn't received yet

    /// <param name="fileName">The beginning of the files' names.</param>
    public FileJobStorage(string folder, string fileName, IJobSerializer<TJob> serializer) : base(serializer)
    {
        this.folder = folder;
        this.fileName = fileName;
        FileJobStorage<TJob>? former;
        lock (gate)
        {
            instances.Remove(folder, out former);
            instances[folder] = this;
        }
        if (former is null) return;
        Log<FileJobStorage<TJob>>.Warn("Creating a file job storage for {0} that already exists in memory.  Make sure you are properly disposing the "
            + "FileJobStorage (e.g., through TrackPackage.Dispose or BatchedTrackServiceBase.Dispose or BatchedLogService.Dispose) before creating "
            + "another instance for the same path.", folder);
        former.Dispose();
    }

    /// <summary>How many jobs haven't been written yet.</summary>
    public int QueuedCount => queued;

    protected override void Load()
    {
        Log<FileJobStorage<TJob>>.Trace("Loading track calls from file storage.");
        if (!Directory.Exists(folder))
        {
            EndLoading();
            return;
        }
        var isLoaded = new System.Threading.Tasks.TaskCompletionSource();
        loop.Watch(isLoaded.Task);
        files.Invoke(() =>
        {
            try { LoadNext(new(TakeLeftFiles()), End); }
            catch (Exception e)
            {
                Log<FileJobStorage<TJob>>.Error(e, "Error while looking for saved calls in {0}", folder);
                End();
            }
        });

        void End() => loop.Do(() =>
        {
            EndLoading();
            isLoaded.SetResult();
        });
    }

    protected override void Write(int batchId, IReadOnlyCollection<TJob> jobs)
    {
        Interlocked.Add(ref queued, jobs.Count);
        files.Invoke(() =>
        {
            if (unwritten.TryGetValue(batchId, out var others)) others.AddRange(jobs);
            else if (!TryAppend(batchId, jobs)) unwritten[batchId] = [.. jobs];
            Interlocked.Add(ref queued, -jobs.Count);
        });
    }

    protected override void Delete(int batchId) => files.Invoke(() =>
    {
        unwritten.Remove(batchId);
        GiveUp(PathOf(batchId));
    });

    /// <summary>Waits until everything is written.</summary>
    protected override void Dispose(bool disposing)
    {
        if (loading is { Jobs.Count: > 0 } file) DropLoadedPart(file.Path, file.Jobs);
        files.Invoke(Settle);
        Log<FileJobStorage<TJob>>.Trace("File I/O thread dispatcher disposed, waiting for jobs to finish...");
        files.Dispose();
        Log<FileJobStorage<TJob>>.Trace("File I/O thread jobs finished.");
        lock (gate)
            if (instances.GetValueOrDefault(folder) == this)
                instances.Remove(folder);
        base.Dispose(disposing);
    }

    bool TryAppend(int batchId, IReadOnlyCollection<TJob> jobs)
    {
        try
        {
            Append(PathOf(batchId), encoding.GetBytes(Serialize(jobs)));
            return true;
        }
        catch (Exception e)
        {
            Log<FileJobStorage<TJob>>.Error(
                e, "Could not write job to a file for backup, disabling future writes for the remainder of the batch.");
            return false;
        }
    }

    /// <summary>Writes all or nothing.</summary>
    void Append(string path, byte[] lines)
    {
        var options = new FileStreamOptions { Mode = FileMode.Append, Access = FileAccess.Write, BufferSize = 0 };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Directory.CreateDirectory(folder);
        using var file = new FileStream(path, options);
        long length = file.Length;
        try { file.Write(lines); }
        catch
        {
            file.SetLength(length);
            throw;
        }
    }

    /// <summary>For a file whose jobs are finished or stored elsewhere.</summary>
    void GiveUp(string file)
    {
        if (File.Exists(file)) doneFiles.Add(SetAside(new(file)));
        Settle();
    }

    /// <summary>Tries again to write what failed. The old files are deleted only after that, because they may be the last to have these jobs.</summary>
    void Settle()
    {
        foreach (var (batchId, jobs) in unwritten)
            if (TryAppend(batchId, jobs))
                unwritten.Remove(batchId);
        if (unwritten.Count > 0) return;
        doneFiles.ForEach(DeleteFile);
        doneFiles.Clear();
    }

    /// <summary>Renames the files of earlier runs, so that they don't conflict with new batches. The oldest comes first.</summary>
    List<string> TakeLeftFiles()
    {
        var left = new DirectoryInfo(folder).GetFiles($"{fileName}*.txt").OrderBy(file => file.LastWriteTimeUtc).ToList();
        return left.ConvertAll(SetAside);
    }

    string SetAside(FileInfo file)
    {
        if (file.Name.StartsWith($"{fileName}Left", StringComparison.Ordinal)) return file.FullName;
        int number = 0;
        while (File.Exists(PathOf($"Left{number}"))) number++;
        file.MoveTo(PathOf($"Left{number}"));
        return file.FullName;
    }

    /// <summary>Keeps only the rest of a file, because its owner has already stored the other jobs again.</summary>
    void DropLoadedPart(string file, Queue<TJob> rest)
    {
        Write(Later, [.. rest]);
        files.Invoke(() => GiveUp(file));
    }

    static void DeleteFile(string file)
    {
        Log<FileJobStorage<TJob>>.Trace("Deleting file {0}", file);
        try { File.Delete(file); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<FileJobStorage<TJob>>.Error(e, "Could not delete {0}", file);
        }
    }

    void LoadNext(Queue<string> left, Action end)
    {
        if (!left.TryDequeue(out string? file))
        {
            end();
            return;
        }
        if (Read(file) is { } jobs) Deliver(file, jobs, () =>
        {
            GiveUp(file);
            LoadNext(left, end);
        }, end);
        else LoadNext(left, end);
    }

    /// <returns>Null if the file can't be read. It isn't deleted then.</returns>
    Queue<TJob>? Read(string file)
    {
        Log<FileJobStorage<TJob>>.Info("Loading jobs from file {0}.", file);
        var jobs = new Queue<TJob>();
        int number = 0;
        try
        {
            foreach (string line in File.ReadLines(file, encoding))
                if (Deserialize(line, file, ++number) is { } job)
                    jobs.Enqueue(job);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<FileJobStorage<TJob>>.Error(
                e, "Error while loading track calls from file: {0} -- skipping remainder of file after line #{1}", file, number);
            return null;
        }
        Log<FileJobStorage<TJob>>.Info("Loaded {0} calls from {1}.", jobs.Count, file);
        return jobs;
    }

    /// <summary>Loads only some jobs per frame, so that no frame takes long. The old file is deleted after the owner has stored them again.</summary>
    void Deliver(string file, Queue<TJob> jobs, Action delivered, Action end) => loop.Do(() =>
    {
        loading = (file, jobs);
        for (int i = 0; i < LoadedPerFrame && jobs.TryDequeue(out var job); i++) RaiseLoaded(job);
        if (IsDisposed) end();
        else files.Invoke(() =>
        {
            if (jobs.Count > 0) Deliver(file, jobs, delivered, end);
            else delivered();
        });
    });

    string PathOf(int batchId) => PathOf(batchId == Later ? "Later" : $"{batchId}");
    string PathOf(string name) => Path.Combine(folder, $"{fileName}{name}.txt");
}
