namespace Quellin.Framework;

/// <summary>One connection at a time, which carries bytes. Nothing here waits, and what goes wrong becomes a state.</summary>
public interface ISocket
{
    SocketState state { get; }

    /// <summary>Ends the connection that there was.</summary>
    /// <param name="timeout">Milliseconds for finding the host and connecting together.</param>
    void Connect(string host, int port, ISocketDelegate socketDelegate, IPing pingDelegate, int timeout);

    /// <summary>Does nothing while there is no connection.</summary>
    void Send(byte[] data);

    void Disconnect(SocketState socketState);
}

/// <summary>Hears of one connection, on any thread.</summary>
public interface ISocketDelegate
{
    /// <summary>Takes bytes in the pieces in which they came. Throwing ends the connection.</summary>
    void Read(ReadOnlySpan<byte> data);

    void SocketStateChanged(SocketState state);

    /// <summary>When the game was paused, as a timestamp of the common clock; none while it runs.</summary>
    long? KeepAliveStartTime();
}
