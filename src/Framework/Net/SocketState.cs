namespace Quellin.Framework;

public enum SocketState
{
    Idle,
    Connecting,
    ConnectionFailed,
    ConnectionTimeout,
    Connected,

    /// <summary>Connected, but the server hasn't sent anything for a while.</summary>
    SlowConnection,

    DisconnectedOnError,
    DisconnectedOnManual,
    DisconnectedOnPingTimeout,

    /// <summary>The game was paused for too long.</summary>
    DisconnectedOnKeepAliveTimeout,
}

public static class SocketStates
{
    public static bool IsConnected(this SocketState state) => state is SocketState.Connected or SocketState.SlowConnection;

    public static bool IsDisconnected(this SocketState state) => state >= SocketState.DisconnectedOnError;
}
