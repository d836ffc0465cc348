namespace Quellin.Framework;

/// <summary>How a connection is kept alive and checked.</summary>
public interface IPing
{
    /// <summary>A message that the server answers.</summary>
    byte[] PingMessage { get; }

    /// <summary>Milliseconds without data after which the connection counts as lost.</summary>
    int PingTimeout { get; }

    /// <summary>Milliseconds that the game may be paused before the connection is closed.</summary>
    int KeepAliveTimeout { get; }
}
