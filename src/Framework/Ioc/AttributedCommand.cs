using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>The services that asynchronous commands need.</summary>
public sealed record WaitingTools(IRoutineRunner Runner, IKeltraLogger Logger, SocketStateChangeSignal SocketStateChangeSignal);

/// <summary>
/// A command that waits for something. It can have a time limit and can listen for the loss of the connection; both end with the command.
/// </summary>
public abstract class AttributedCommand(WaitingTools tools) : Command
{
    Routine? timeoutRoutine;

    protected IKeltraLogger Logger => tools.Logger;

    /// <summary>Replaces a timer that is already running.</summary>
    protected void StartTimer(float duration)
    {
        StopTimer();
        timeoutRoutine = tools.Runner.startRoutine(RunOut(duration));
        AtEnd(StopTimer);
    }

    protected void StopTimer() => tools.Runner.stopRoutine(timeoutRoutine);

    protected void StartListeningSocketChanges()
    {
        tools.SocketStateChangeSignal.Add(OnSocketState);
        AtEnd(StopListeningSocketChanges);
    }

    protected void StopListeningSocketChanges() => tools.SocketStateChangeSignal.Remove(OnSocketState);

    protected virtual void CommandTimeouted() => Logger.D("Command Timeout");

    /// <summary>Called at most once.</summary>
    protected virtual void SocketDisconnected(SocketState state) => Logger.D("Socket Disconnected");

    IEnumerator<Wait> RunOut(float duration)
    {
        yield return Wait.For(duration);
        if (IsRetained) CommandTimeouted();
    }

    void OnSocketState(SocketState state)
    {
        if (state.IsConnected()) return;
        StopListeningSocketChanges();
        SocketDisconnected(state);
    }
}
