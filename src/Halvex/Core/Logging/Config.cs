using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>Rules that say which loggers write to which appenders. Later rules hold over earlier ones.</summary>
public sealed partial class Config
{
    // Each appender owns a bit of a mask, and the last bit stays free.
    const int MaxAppenders = 31;

    static readonly Lock gate = new();
    static readonly List<(string Key, IAppender Appender)> appenders = [];
    static Config? current;
    static string? playerId;

    readonly List<LogConfig> rules;

    public Config(IEnumerable<LogConfig> rules) => this.rules = [.. rules];

    /// <summary>See <see cref="LogConfig.Parse"/>. A rule that can't be read throws.</summary>
    public Config(IEnumerable<string?> lines) : this(lines.Select(LogConfig.Parse).OfType<LogConfig>()) { }

    /// <summary>Some logger may write elsewhere from now on.</summary>
    public static event Action? OnConfigChanged;

    /// <summary>Unless another one is set, everything from Info upwards goes to the console.</summary>
    public static Config Current
    {
        get
        {
            lock (gate) return current ?? MakeDefault();
        }
        set => Change(() => current = value);
    }

    public static string? PlayerId
    {
        get => playerId;
        set => Change(() => playerId = value);
    }

    public LogConfig[] LogConfigs
    {
        get
        {
            lock (gate) return [.. rules];
        }
    }

    public static bool RegisterAppender(string? key, IAppender? appender)
    {
        if (key is null || appender is null) return false;
        key = key.ToLowerInvariant();
        lock (gate)
        {
            if (appenders.Count == MaxAppenders) return false;
            var slot = appenders.FindIndex(known => known.Key == key);
            if (slot >= 0) appenders[slot] = (key, appender);
            else appenders.Add((key, appender));
            if (slot < 0) Announce();
            return true;
        }
    }

    public static IAppender? GetAppender(int index)
    {
        lock (gate) return index >= 0 && index < appenders.Count ? appenders[index].Appender : null;
    }

    public static void ClearAppenders()
    {
        lock (gate) appenders.Clear();
    }

    public static LoadConfigResult Load(IEnumerable<string?> lines)
    {
        try { return new(new Config(lines)); }
        catch (ArgumentException) { return new(HLoggerLoadError.InvalidFormat); }
    }

    public static LoadConfigResult LoadFromFile(string path)
    {
        if (!File.Exists(path)) return new(HLoggerLoadError.NotFound);
        try { return Load(File.ReadAllLines(path)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return new(HLoggerLoadError.Unknown); }
    }

    public bool AddLogConfig(LogConfig? rule) => rule != null && Change(() =>
    {
        if (rules.Contains(rule)) return false;
        rules.Add(rule);
        return true;
    });

    public bool RemoveLogConfig(LogConfig? rule) => rule != null && Change(() => rules.Remove(rule));

    /// <summary>A bit for each appender that takes this logger's lines of this level.</summary>
    public uint GetAppenders(string? name, LogLevel level)
    {
        var mask = 0u;
        if (string.IsNullOrEmpty(name)) return mask;
        lock (gate)
        {
            foreach (var rule in rules.Where(rule => rule.AppliesTo(name, level, playerId)))
                for (var slot = 0; slot < appenders.Count; slot++)
                    if (rule.Appenders.Contains(appenders[slot].Key))
                        mask = rule.Enable ? mask | 1u << slot : mask & ~(1u << slot);
        }
        return mask;
    }

    static Config MakeDefault()
    {
        current = new([new LogConfig(true, LogLevel.Info, ".*", ["console"], [], safeMode: true)]);
        RegisterAppender("console", new ConsoleAppender());
        return current;
    }

    static void Change<T>(Func<T> change) => Change(() =>
    {
        change();
        return true;
    });

    static bool Change(Func<bool> change)
    {
        lock (gate)
            if (!change()) return false;
        Announce();
        return true;
    }

    static void Announce()
    {
        try { OnConfigChanged?.Invoke(); }
        catch (Exception) { } // There is no log to tell it to: this is about the log.
    }
}

public enum HLoggerLoadError { None = 1, Unknown = -1, NotFound = -2, InvalidFormat = -3 }

public sealed class LoadConfigResult
{
    public LoadConfigResult(Config config) => (IsSuccessful, Error, Config) = (true, HLoggerLoadError.None, config);
    public LoadConfigResult(HLoggerLoadError error) => Error = error;

    public bool IsSuccessful { get; set; }
    public HLoggerLoadError Error { get; set; }
    public Config? Config { get; set; }
}
