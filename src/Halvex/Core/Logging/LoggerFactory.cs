/*
 * Shares loggers through a dictionary keyed by the type's text, so later requests for a type
 * return the stored one.
 */
using System;
using System.Collections.Concurrent;

namespace Quellin.Halvex.Core;

/// <summary>Creates one logger for each name.</summary>
public sealed class LoggerFactory
{
    readonly ConcurrentDictionary<string, Logger> loggers = new();

    public static LoggerFactory Instance { get; } = new();

    public Logger ForType(Type t) => loggers.GetOrAdd(t.ToString(), name => new(name));
}
