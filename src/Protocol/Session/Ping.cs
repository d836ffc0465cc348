namespace Quellin.Protocol;

[MessagePackObject]
public sealed class PingRequest() : PlainRequest(pingCommand);

/// <summary>The game takes any bytes at all for the answer and never reads this one.</summary>
[MessagePackObject]
public sealed class PingResponse() : Response(pingCommand);
