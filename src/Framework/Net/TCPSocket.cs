/*
 * Hands each call to the current Connection, and makes a new one for each Connect. An ended
 * connection stays in the field, so its last state and exception can still be read.
 */
namespace Quellin.Framework;

public sealed class TCPSocket(TimeProvider clock, IKeltraLogger logger) : ISocket
{
    Connection? connection;

    public SocketState state => connection?.State ?? SocketState.Idle;
    public Type? connectionExceptionType => connection?.Fault?.GetType();

    /// <summary>The bytes of this connection that were queued for sending, and those that were received and handled.</summary>
    public (long Sent, long Received) Traffic => connection?.Traffic ?? default;

    public void Connect(string host, int port, ISocketDelegate socketDelegate, IPing pingDelegate, int timeout)
    {
        logger.I(Connection.Line($"Tcp socket connecting to {host}:{port}"));
        // The old connection must end before the field is overwritten, since nothing here could
        // reach it later.
        Disconnect(SocketState.DisconnectedOnManual);
        connection = new(socketDelegate, pingDelegate, clock, logger);
        connection.Open(host, port, TimeSpan.FromMilliseconds(timeout));
    }

    public void Send(byte[] data) => connection?.Send(data);

    public void Disconnect(SocketState socketState) => connection?.End(socketState);
}
