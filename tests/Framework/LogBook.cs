/*
 * Keeps log messages in memory, each behind the letter of its level and a space, so that a test
 * can count errors with StartsWith('E').
 */
using System.Collections.Concurrent;

namespace Quellin.Framework.Tests;

/// <summary>A logger that remembers all messages.</summary>
sealed class LogBook : IKeltraLogger
{
    /// <summary>
    /// Subscribers are discarded, so code that waits for these events hears nothing from this
    /// logger.
    /// </summary>
    public event Action<string>? LogListener { add { } remove { } }
    public event Action<Exception>? FaultListener { add { } remove { } }

    /// <summary>
    /// A concurrent queue, so that other threads can log while a test counts the entries.
    /// </summary>
    public ConcurrentQueue<string> Lines { get; } = [];

    public void Initialize(LoggerConfig config) { }
    public void D(string log) => Lines.Enqueue($"D {log}");
    /// <summary>
    /// The exception is dropped here and in W and E; a test can find just the message text.
    /// </summary>
    public void I(string? log, Exception? e = null) => Lines.Enqueue($"I {log}");
    public void W(string? log, Exception? e = null) => Lines.Enqueue($"W {log}");
    public void E(string? log, Exception? e = null) => Lines.Enqueue($"E {log}");
    public void EnableConsoleLogs() { }
    public void EnableNativeLogs() { }
    public string ReadLogs() => string.Join('\n', Lines);
}
