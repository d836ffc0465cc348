using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Whether the computer is online and whether the network is slow. After disposal all methods do nothing and all properties are false.</summary>
public interface INetStatus : IDisposable
{
    event EventHandler? WentOnline;
    event EventHandler? WentOffline;

    /// <summary>Raised after each of the two events above.</summary>
    event EventHandler? StatusChanged;

    /// <summary>Raised after each check, whatever its result.</summary>
    event EventHandler? ConnectionUpdated;

    event EventHandler? FirstCheckPerformed;

    bool IsOnline { get; set; }

    /// <summary>A request is taking long, or the last one did.</summary>
    bool IsLagging { get; }

    Task<bool> WaitUntilOnline();

    /// <inheritdoc cref="RunWhenOnline(Action{bool}, TimeSpan)"/>
    Task RunWhenOnline(Action<bool> action, float timeoutSeconds);

    /// <summary>The action is told whether the computer went online in time. Zero means no time limit.</summary>
    Task RunWhenOnline(Action<bool> action, TimeSpan timeout);

    Task<bool> WaitForFirstCheck();
    void AfterFirstCheckPerformed(Action<bool> action);
    void StartPeriodicCheck();
    void StopPeriodicCheck();

    /// <inheritdoc cref="NotifyRequestStarted(TimeSpan)"/>
    void NotifyRequestStarted(float timeoutSeconds);

    /// <summary>If there are several requests at once, only the first is observed.</summary>
    void NotifyRequestStarted(TimeSpan timeout);

    void NotifyRequestSuccess(WebRequestEventArgs? args = null);
    void NotifyRequestError();
}
