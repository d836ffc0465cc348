/*
 * Links the main thread to the socket, whose events can come from other threads and are collected
 * in an Inbox. The first Connect starts Watch, which in each frame sends at most one queued
 * request, dispatches the responses that have arrived and then reports at most one state change.
 * Gameplay responses go through the RemoteLogic task queue, others are dispatched directly.
 * Connect and Disconnect replace the inbox, so late events of an old connection aren't dispatched.
 */
using Quellin.Engine;
using Quellin.Framework.Tasks;
using Quellin.Protocol;

namespace Quellin.Framework;

public sealed class NetworkService(
    ISocket socket, IRoutineRunner runner, ITaskService tasks, ThrottleService throttle, TimeProvider clock, IKeltraLogger logger,
    SocketStateChangeSignal changed, SocketDisconnectedSignal disconnected, ResponseReceivedSignal received,
    RequestsDroppedSignal dropped) : INetworkService
{
    Queue<Request> requests = [];
    Inbox inbox = new(runner, throttle, clock, logger);

    public bool serverSendEnable { get; set; } = true;
    public bool serverReceiveEnable { get; set; } = true;
    public SocketState connectionState => socket.state;
    public bool IsConnected => connectionState == SocketState.Connected;
    public ISocket Socket => socket;
    public ServerReleaseNotificationResponse? ServerReleaseNotification { get; set; }

    public void Connect(string host, int port, IPing pingDelegate, int timeout)
    {
        // Idle means that there was no connection yet, so the routine and the quit listener are
        // added only once.
        if (connectionState == SocketState.Idle) Start();
        // This comes before the socket connects, because the new connection keeps the inbox it is
        // given, while the state that closes the old one goes to the old inbox.
        Forget();
        socket.Connect(host, port, inbox, pingDelegate, timeout);
    }

    public void Disconnect()
    {
        socket.Disconnect(SocketState.DisconnectedOnManual);
        Forget();
        DropRequests();
    }

    public void Send(Request request)
    {
        if (!throttle.IsEnabled(request.Command))
        {
            logger.I($"Request#{request.Command} throttled.");
            return;
        }
        throttle.RequestSent(request.Command);
        requests.Enqueue(request);
    }

    public void SendAtOnce(Request request)
    {
        logger.I($"Send: {request.ConvertToString()}");
        socket.Send(request.ConvertToByteArray());
    }

    public void DropRequests()
    {
        requests.Clear();
        throttle.Reset();
        dropped.Dispatch();
    }

    public bool DropRequests(Predicate<Request> which)
    {
        int before = requests.Count;
        requests = new(requests.Where(request => !which(request)));
        return requests.Count < before;
    }

    void Start()
    {
        runner.startRoutine(Watch());
        runner.AddOnQuitListener(Disconnect);
    }

    void Forget()
    {
        ServerReleaseNotification = null;
        inbox = new(runner, throttle, clock, logger);
        ClearResponses();
    }

    void ClearResponses()
    {
        tasks.StopAndClearAll(TaskQueueType.RemoteLogic);
        inbox.Responses.Clear();
    }

    IEnumerator<Wait> Watch()
    {
        while (true)
        {
            // An exception that left the routine would end it. A response that caused one is
            // already dequeued, so the next frame goes on with the rest.
            try
            {
                SendNext();
                Receive();
                TellNextChange();
            }
            catch (Exception fault) { logger.E("What the server says has gone wrong.", fault); }
            yield return Wait.Frame;
        }
    }

    void SendNext()
    {
        if (serverSendEnable && connectionState.IsConnected() && requests.TryDequeue(out var request)) SendAtOnce(request);
    }

    void Receive()
    {
        // The flag is read again for each response, because a listener can clear it; the rest then
        // stays in the inbox.
        while (serverReceiveEnable && inbox.Responses.TryDequeue(out var response))
        {
            Tell(response);
            if (!serverReceiveEnable) logger.I("Network service paused while processing receive queue.");
        }
    }

    void Tell(Response response)
    {
        logger.I($"Receive: {response.ConvertToJson()}");
        if (ProtocolConstants.Commands[response.command].IsGameplay)
            tasks.Enqueue(TaskQueueType.RemoteLogic, new ExecuteActionTask(() => received.Dispatch(response)));
        else received.Dispatch(response);
    }

    void TellNextChange()
    {
        if (!inbox.Changes.TryPeek(out var change)) return;
        bool isLost = change.State.IsDisconnected();
        if (isLost && !serverReceiveEnable) return; // the last messages may explain why the connection ended
        // Removed before the dispatch, so that a listener that throws doesn't get the same change
        // again in the next frame.
        inbox.Changes.TryDequeue(out _);
        // More responses may have arrived since Watch called this.
        if (isLost) Receive();
        if (isLost || change.State == SocketState.ConnectionTimeout) ClearResponses();
        // The second signal is sent even if a listener of the first throws; Watch then logs the
        // exception.
        try { changed.Dispatch(change.State); }
        finally { if (isLost) disconnected.Dispatch(change); }
    }
}
