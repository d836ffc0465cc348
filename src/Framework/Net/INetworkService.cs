namespace Quellin.Framework;

/// <summary>The one connection to the game server, as the rest of the game sees it: all on the main thread.</summary>
public interface INetworkService
{
    /// <summary>While false, requests wait.</summary>
    bool serverSendEnable { get; set; }

    /// <summary>While false, messages of the server wait.</summary>
    bool serverReceiveEnable { get; set; }

    SocketState connectionState { get; }

    /// <summary>False already while the connection is slow, though requests still leave.</summary>
    bool IsConnected { get; }

    /// <param name="timeout">Milliseconds for finding the server and connecting together.</param>
    void Connect(string host, int port, IPing pingDelegate, int timeout);

    void Disconnect();
}
