using Quellin.Protocol;

namespace Quellin.Framework;

/// <summary>
/// The connection to the game server, for the main thread. Events are sent as
/// <see cref="ResponseReceivedSignal"/>, <see cref="SocketStateChangeSignal"/> and <see cref="SocketDisconnectedSignal"/>.
/// </summary>
public interface INetworkService
{
    /// <summary>If false, requests are queued.</summary>
    bool serverSendEnable { get; set; }

    /// <summary>If false, messages from the server are queued.</summary>
    bool serverReceiveEnable { get; set; }

    SocketState connectionState { get; }

    /// <summary>False if the connection is slow, although requests are still sent then.</summary>
    bool IsConnected { get; }

    ISocket Socket { get; }

    /// <summary>The server's announcement that it will stop for an update. It is reset with each new connection.</summary>
    ServerReleaseNotificationResponse? ServerReleaseNotification { get; set; }

    /// <param name="timeout">Milliseconds for name resolution and connecting together.</param>
    void Connect(string host, int port, IPing pingDelegate, int timeout);

    void Disconnect();

    /// <summary>
    /// Queues the request; one is sent per frame. It waits while there is no connection. Requests that the throttle rejects are dropped.
    /// </summary>
    void Send(Request request);

    /// <summary>Sends the request before all others, even if <see cref="serverSendEnable"/> is false.</summary>
    void SendAtOnce(Request request);

    /// <summary>Forgets the requests that haven't been sent or answered yet, and sends <see cref="RequestsDroppedSignal"/>.</summary>
    void DropRequests();

    /// <summary>Removes some requests from the queue.</summary>
    /// <returns>False if there were none.</returns>
    bool DropRequests(Predicate<Request> which);
}
