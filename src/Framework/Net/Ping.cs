using Quellin.Protocol;

namespace Quellin.Framework;

/// <summary>How the game server wants it.</summary>
public sealed class Ping : IPing
{
    public byte[] PingMessage { get; } = new PingRequest().ConvertToByteArray();
    public int PingTimeout => 20_000;
    public int KeepAliveTimeout => 200_000;
}
