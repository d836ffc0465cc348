namespace Quellin.Framework;

/// <summary>How a connection is kept alive and watched.</summary>
public interface IPing
{
    /// <summary>What makes the server answer with anything at all.</summary>
    byte[] PingMessage { get; }

    /// <summary>Milliseconds of silence after which the server counts as gone.</summary>
    int PingTimeout { get; }

    /// <summary>Milliseconds that the game may be paused before it gives the connection up.</summary>
    int KeepAliveTimeout { get; }
}
