using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>For programs without files: stores the newest jobs of each batch in the preferences.</summary>
/// <param name="prefix">The beginning of all keys.</param>
public class PreferencesJobStorage<TJob>(IPreferences preferences, string prefix, IJobSerializer<TJob> serializer)
    : JobStorageBase<TJob>(serializer) where TJob : class
{
    /// <summary>If there are more jobs, the oldest are dropped.</summary>
    public int MaxCallsPerBatch { get; set; } = 100;

    /// <summary>If false, the program itself has to save the preferences.</summary>
    public bool SavePreferences { get; set; } = true;

    string MaxBatchIdKey => $"{prefix}MaxBatchId";

    protected override void Load()
    {
        var left = Enumerable.Range(Later, preferences.GetInt(MaxBatchIdKey) - Later + 1).ToDictionary(KeyOf, batchId => LinesOf(batchId));
        foreach (string key in left.Keys) preferences.DeleteKey(key);
        foreach (var (key, lines) in left)
            foreach (var (i, line) in lines.Index())
                if (Deserialize(line, key, i + 1) is { } job) RaiseLoaded(job);
        EndLoading();
    }

    protected override void Write(int batchId, IReadOnlyCollection<TJob> jobs)
    {
        string added = Serialize(jobs);
        var lines = LinesOf(batchId).Concat(Split(added)).TakeLast(MaxCallsPerBatch);
        preferences.SetString(KeyOf(batchId), string.Join('\n', lines));
        preferences.SetInt(MaxBatchIdKey, Math.Max(batchId, preferences.GetInt(MaxBatchIdKey)));
        Save();
    }

    protected override void Delete(int batchId)
    {
        preferences.DeleteKey(KeyOf(batchId));
        Save();
    }

    static string[] Split(string lines) => lines.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    string KeyOf(int batchId) => $"{prefix}{batchId}";
    string[] LinesOf(int batchId) => Split(preferences.GetString(KeyOf(batchId)));

    void Save()
    {
        if (SavePreferences) preferences.Save();
    }
}
