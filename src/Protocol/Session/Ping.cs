namespace Quellin.Protocol;

[MessagePackObject]
public sealed class PingRequest() : PlainRequest(pingCommand);

[MessagePackObject]
public sealed class PingResponse() : Response(pingCommand)
{
    /// <summary>The response is ignored, because receiving any data already proves that the server is alive.</summary>
    internal override Response? Arrive(TimeProvider clock) => null;
}
