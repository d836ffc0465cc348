using System;
using System.Collections.Generic;
using System.Linq;

namespace Quellin.Halvex.Analytics;

/// <summary>Counts measured times in groups, from the shortest to the longest.</summary>
sealed class Histogram(int size)
{
    static readonly int[] percentiles = [50, 90, 95, 99];

    readonly ushort[] counts = new ushort[size];

    public int LastGroup => counts.Length - 1;
    public int Total => counts.Sum(count => count);
    public float Longest { get; private set; }

    public int this[int group] => counts[group];

    /// <returns>True if this count had reached its limit, so that all counts were halved.</returns>
    public bool Add(int group, double milliseconds)
    {
        bool isFull = counts[group] == ushort.MaxValue;
        for (int i = 0; isFull && i < counts.Length; i++) counts[i] /= 2;
        counts[group]++;
        Longest = Math.Max(Longest, (float)milliseconds);
        return isFull;
    }

    /// <summary>The average, some percentiles and the maximum, with the names for reports.</summary>
    /// <param name="firstRank">The rank of the shortest time.</param>
    public IEnumerable<(string Name, double Value)> Summarize(int average, Func<int, double> valueOf, int firstRank)
    {
        int total = Total;
        yield return ("average", average);
        foreach (int percent in percentiles)
        {
            long place = total == 1 ? 0 : (long)percent * total / 100 - firstRank;
            yield return ($"p{percent}", valueOf(FindGroup(place)));
        }
        yield return ("p100", (int)(Longest + 0.5f));
    }

    public void Clear()
    {
        Array.Clear(counts);
        Longest = 0;
    }

    int FindGroup(long place)
    {
        int group = 0;
        for (; place >= counts[group]; group++) place -= counts[group];
        return group;
    }
}
