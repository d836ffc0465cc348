using System;

namespace Quellin.Halvex.Analytics;

/// <summary>Measures how long a player has to wait for something to load, without pauses.</summary>
sealed class LoadTimer(SharedState state)
{
    string? name;
    double seconds;
    TimeSpan since;

    /// <summary>Does nothing if another measurement is running.</summary>
    public void Start(string name, double seconds = 0)
    {
        if (this.name != null) return;
        this.name = name;
        this.seconds = seconds;
        since = state.Elapsed;
    }

    public void Pause() => seconds += (state.Elapsed - since).TotalSeconds;

    public void Resume()
    {
        since = state.Elapsed;
        Start("after_resume");
    }

    /// <returns>Null if no measurement is running.</returns>
    public (string Name, double Seconds)? Stop()
    {
        if (name is not { } measured) return null;
        Pause();
        name = null;
        return (measured, seconds);
    }
}
