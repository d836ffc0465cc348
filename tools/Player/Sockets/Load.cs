using System.Diagnostics;

namespace Quellin.Player;

/// <summary>Measures the load of this process, with the server and all players.</summary>
sealed class Load
{
    readonly TimeSpan before = Environment.CpuUsage.TotalTime;
    readonly Stopwatch time = Stopwatch.StartNew();

    /// <param name="answers">The response time of each decision in milliseconds.</param>
    public string Describe(IEnumerable<double> answers)
    {
        double[] sorted = [.. answers.Order()];
        double share = (Environment.CpuUsage.TotalTime - before) / time.Elapsed;
        return $"working set {Environment.WorkingSet >> 20} MB, {100 * share:0} % of a core, {sorted.Length} answers: "
            + $"half within {sorted[sorted.Length / 2]:0.0} ms, 99 % within {sorted[sorted.Length * 99 / 100]:0.0} ms, the slowest {sorted[^1]:0.0} ms";
    }
}
