namespace Quellin.Protocol;

[MessagePackObject]
public sealed class PingRequest() : PlainRequest(pingCommand);

[MessagePackObject]
public sealed class PingResponse() : Response(pingCommand)
{
    /// <summary>Any bytes at all have answered the ping already.</summary>
    internal override Response? Arrive(TimeProvider clock) => null;
}
