using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>Entries that wait until a user has signed in.</summary>
/// <param name="tooMany">The error message if there are too many entries.</param>
sealed class HeldBack<T>(string tooMany, JobStorageBase<T>? storage) : IDisposable where T : class
{
    const int MaxEntries = 256;

    List<T> entries = [];

    public Result Add(T entry)
    {
        if (entries.Count >= MaxEntries) return Result.Error(null, tooMany);
        entries.Add(entry);
        storage?.Store(entry);
        return Result.Success();
    }

    public void Dispose() => storage?.Dispose();

    /// <summary>Sends all entries together. If that fails, they wait for the next sign-in.</summary>
    public void Send(Func<IReadOnlyList<T>, Task<LogBatchResult>> send, Action<LogBatchResult> sent)
    {
        if (entries.Count == 0) return;
        var batch = entries;
        entries = [];
        int batchId = storage?.BeginBatch() ?? 0;
        send(batch).ContinueWith(ended =>
        {
            var result = ended.Status == TaskStatus.RanToCompletion ? ended.Result : new("Internal error occurred.", exception: ended.Exception);
            if (result.IsSuccessful) batch.ForEach(entry => storage?.Finish(entry));
            else entries.InsertRange(0, batch);
            storage?.EndBatch(batchId);
            sent(result);
        });
    }
}
