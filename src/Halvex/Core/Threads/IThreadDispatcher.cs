using System;

namespace Quellin.Halvex.Core;

/// <summary>Runs actions on a certain thread. After its disposal it does nothing, and its methods return null.</summary>
public interface IThreadDispatcher : IDisposable
{
    void Invoke(Action action);
    ITimer? StartTimer(float delaySeconds, Action action);
    IHeartBeat? GenerateHeartBeat();
}

public interface ITimer
{
    void Cancel();

    /// <summary>Also restarts a timer that has fired or was cancelled.</summary>
    void RestartWithTime(float newTime);

    void RestartWithTime(TimeSpan newTime);
}

public interface IHeartBeat : IDisposable
{
    event Action? HeartBeat;
}
