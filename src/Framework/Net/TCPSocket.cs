namespace Quellin.Framework;

public sealed class TCPSocket(TimeProvider clock, IKeltraLogger logger) : ISocket
{
    Connection? connection;

    public SocketState state => connection?.State ?? SocketState.Idle;

    /// <summary>The bytes of this connection that were queued for sending, and those that were received and handled.</summary>
    public (long Sent, long Received) Traffic => connection?.Traffic ?? default;

    public void Connect(string host, int port, ISocketDelegate socketDelegate, IPing pingDelegate, int timeout)
    {
        Disconnect(SocketState.DisconnectedOnManual);
        logger.I($"Tcp socket connecting to {host}:{port}");
        connection = new(socketDelegate, pingDelegate, clock, logger);
        connection.Open(host, port, TimeSpan.FromMilliseconds(timeout));
    }

    public void Send(byte[] data) => connection?.Send(data);

    public void Disconnect(SocketState socketState) => connection?.End(socketState);
}
