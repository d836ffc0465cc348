using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Whether the computer is online and whether the network is slow. After its disposal it does nothing and says no to everything.</summary>
public interface INetStatus : IDisposable
{
    event EventHandler? WentOnline;
    event EventHandler? WentOffline;

    /// <summary>After either of them.</summary>
    event EventHandler? StatusChanged;

    /// <summary>Somebody has looked, whatever he found.</summary>
    event EventHandler? ConnectionUpdated;

    event EventHandler? FirstCheckPerformed;

    bool IsOnline { get; set; }

    /// <summary>A request takes long, or the last one did.</summary>
    bool IsLagging { get; }

    Task<bool> WaitUntilOnline();

    /// <inheritdoc cref="RunWhenOnline(Action{bool}, TimeSpan)"/>
    Task RunWhenOnline(Action<bool> action, float timeoutSeconds);

    /// <summary>Tells the action whether it went online in time. Zero waits for ever.</summary>
    Task RunWhenOnline(Action<bool> action, TimeSpan timeout);

    Task<bool> WaitForFirstCheck();
    void AfterFirstCheckPerformed(Action<bool> action);
    void StartPeriodicCheck();
    void StopPeriodicCheck();

    /// <inheritdoc cref="NotifyRequestStarted(TimeSpan)"/>
    void NotifyRequestStarted(float timeoutSeconds);

    /// <summary>Of several requests at once only the first is watched for lag.</summary>
    void NotifyRequestStarted(TimeSpan timeout);

    void NotifyRequestSuccess(WebRequestEventArgs? args = null);
    void NotifyRequestError();
}
