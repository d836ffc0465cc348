using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <param name="InBackground">The game was paused at that moment.</param>
public readonly record struct SocketStateChange(SocketState State, bool InBackground);

/// <summary>Sent for each new state of the connection.</summary>
public sealed class SocketStateChangeSignal : Signal<SocketState>;

/// <summary>An established connection was lost or closed; the state says why.</summary>
public sealed class SocketDisconnectedSignal : Signal<SocketStateChange>;

/// <summary>Requests that haven't been answered yet won't be.</summary>
public sealed class RequestsDroppedSignal : Signal;

/// <summary>Sent for each message of the server, in order.</summary>
public sealed class ResponseReceivedSignal : Signal<Response>;
