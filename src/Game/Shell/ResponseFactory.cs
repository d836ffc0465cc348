/*
 * The constructor maps response classes to their signals and subscribes to the received messages.
 * DispatchResponse then lets the guard reject a message, reports a failure and passes the message
 * on.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Dispatches each of the server's messages to the signal of its class. Failures go to the common signal first.</summary>
public sealed class ResponseFactory
{
    readonly Dictionary<Type, IResponseSignal> signals;
    readonly QuellinResponseFailedSignal failed;
    readonly TableGuard guard;

    public ResponseFactory(BindingTable bindings, IServiceProvider services, ResponseReceivedSignal received,
        QuellinResponseFailedSignal failed, TableGuard guard)
    {
        // Throws if two signals are declared for the same response class.
        signals = bindings.Signals(services).OfType<IResponseSignal>().ToDictionary(signal => signal.ResponseType);
        this.failed = failed;
        this.guard = guard;
        received.Add(DispatchResponse);
    }

    void DispatchResponse(Response response)
    {
        if (!guard.Admits(response)) return;
        if (!response.isSuccess()) failed.Dispatch(response);
        // Looks for the exact class of the message, not for a base class. Without a signal it goes
        // no further here.
        if (signals.TryGetValue(response.GetType(), out var signal)) signal.Dispatch(response);
    }
}
