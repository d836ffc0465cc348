using Quellin.Protocol;

namespace Quellin.Framework;

/// <summary>
/// The one connection to the game server, as the rest of the game sees it: all on the main thread. What comes is told by
/// <see cref="ResponseReceivedSignal"/>, <see cref="SocketStateChangeSignal"/> and <see cref="SocketDisconnectedSignal"/>.
/// </summary>
public interface INetworkService
{
    /// <summary>While false, requests wait.</summary>
    bool serverSendEnable { get; set; }

    /// <summary>While false, messages of the server wait.</summary>
    bool serverReceiveEnable { get; set; }

    SocketState connectionState { get; }

    /// <summary>False already while the connection is slow, though requests still leave.</summary>
    bool IsConnected { get; }

    ISocket Socket { get; }

    /// <summary>The server has said that it will stop for an update. Forgotten with the connection.</summary>
    ServerReleaseNotificationResponse? ServerReleaseNotification { get; set; }

    /// <param name="timeout">Milliseconds for finding the server and connecting together.</param>
    void Connect(string host, int port, IPing pingDelegate, int timeout);

    void Disconnect();

    /// <summary>One request leaves in each frame. What the throttle holds back is dropped.</summary>
    void Send(Request request);
}
