using System;

namespace Quellin.Halvex.Core;

/// <summary>Stands for a thread. After its disposal it does nothing and hands out nothing.</summary>
public interface IThreadDispatcher : IDisposable
{
    void Invoke(Action action);
    ITimer? StartTimer(float delaySeconds, Action action);
    IHeartBeat? GenerateHeartBeat();
}

public interface ITimer
{
    void Cancel();

    /// <summary>Also wakes a timer that has fired or was cancelled.</summary>
    void RestartWithTime(float newTime);

    void RestartWithTime(TimeSpan newTime);
}

public interface IHeartBeat : IDisposable
{
    event Action? HeartBeat;
}
