namespace Quellin.Framework;

/// <summary>Transfers bytes over one connection at a time. No method blocks or throws: errors become a state.</summary>
public interface ISocket
{
    SocketState state { get; }

    /// <summary>The kind of exception that ended the connection; null if there was none.</summary>
    Type? connectionExceptionType { get; }

    /// <summary>Closes the previous connection and opens a new one.</summary>
    /// <param name="timeout">Milliseconds for name resolution and connecting together.</param>
    void Connect(string host, int port, ISocketDelegate socketDelegate, IPing pingDelegate, int timeout);

    /// <summary>Does nothing without a connection.</summary>
    void Send(byte[] data);

    void Disconnect(SocketState socketState);
}

/// <summary>Receives the data and states of one connection, on any thread.</summary>
public interface ISocketDelegate
{
    /// <summary>Called with data as it arrives, not message by message. An exception ends the connection.</summary>
    void Read(ReadOnlySpan<byte> data);

    void SocketStateChanged(SocketState state);

    /// <summary>When the game was paused, as a timestamp of the common clock; null while it runs.</summary>
    long? KeepAliveStartTime();
}
