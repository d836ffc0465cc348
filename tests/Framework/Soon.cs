/*
 * Checks a condition about every millisecond until it holds, with an optional action between the
 * checks, and fails the test after 60 seconds.
 */
using System.Diagnostics;

namespace Quellin.Framework.Tests;

/// <summary>Waits for results of other threads.</summary>
static class Soon
{
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    public static async Task Is(Func<bool> condition, Action? meanwhile = null)
    {
        for (var start = Stopwatch.StartNew(); !condition(); await Task.Delay(1))
        {
            Assert.True(start.Elapsed < Timeout, "It didn't come true.");
            meanwhile?.Invoke();
        }
    }
}
