using Quellin.Protocol;

namespace Quellin.Framework;

/// <summary>The values that the game server expects.</summary>
public sealed class Ping : IPing
{
    public byte[] PingMessage { get; } = new PingRequest().ConvertToByteArray();
    public int PingTimeout => 20_000;
    public int KeepAliveTimeout => 200_000;
}
