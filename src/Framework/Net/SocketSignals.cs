using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <param name="InBackground">The game was paused when it happened.</param>
public readonly record struct SocketStateChange(SocketState State, bool InBackground);

/// <summary>Each new state of the connection.</summary>
public sealed class SocketStateChangeSignal : Signal<SocketState>;

/// <summary>A connection that stood is gone; the state says why.</summary>
public sealed class SocketDisconnectedSignal : Signal<SocketStateChange>;

/// <summary>Each message of the server, when its turn has come.</summary>
public sealed class ResponseReceivedSignal : Signal<Response>;
