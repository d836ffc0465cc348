using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>Rules that determine which loggers write to which appenders. Later rules override earlier ones.</summary>
public sealed partial class Config
{
    // Each appender has a bit of a mask, and the last bit stays free.
    const int MaxAppenders = 31;

    static readonly Lock gate = new();
    static readonly List<(string Key, IAppender Appender)> appenders = [];
    static Config? current;
    static string? playerId;

    readonly List<LogConfig> rules;

    public Config(IEnumerable<LogConfig> rules) => this.rules = [.. rules];

    /// <summary>Each line is a rule as described at <see cref="LogConfig.Parse"/>. Throws if a rule is invalid.</summary>
    public Config(IEnumerable<string?> lines) : this(lines.Select(LogConfig.Parse).OfType<LogConfig>()) { }

    /// <summary>Raised when the appenders of any logger may have changed.</summary>
    public static event Action? OnConfigChanged;

    /// <summary>By default, everything from Info upwards is written to the console.</summary>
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

    /// <summary>The bits of the appenders that receive this logger's messages of this level.</summary>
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
        catch (Exception) { } // It can't be logged, because this is the configuration of the log.
    }
}

public enum HLoggerLoadError { None = 1, Unknown = -1, NotFound = -2, InvalidFormat = -3 }

public sealed class LoadConfigResult
{
    public LoadConfigResult(Config config)
    {
        IsSuccessful = true;
        Error = HLoggerLoadError.None;
        Config = config;
    }
    public LoadConfigResult(HLoggerLoadError error) => Error = error;

    public bool IsSuccessful { get; set; }
    public HLoggerLoadError Error { get; set; }
    public Config? Config { get; set; }
}
