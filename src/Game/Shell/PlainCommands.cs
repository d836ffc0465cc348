using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Sends the request that the signal carries.</summary>
public sealed class SendCommand<TRequest>(TRequest request, INetworkService network) : Command where TRequest : Request
{
    public override void Execute() => network.Send(request);
}

/// <summary>Sends a request that has no parameters.</summary>
public sealed class SendEmptyRequestCommand<TRequest>(INetworkService network) : Command where TRequest : Request, new()
{
    public override void Execute() => network.Send(new TRequest());
}

/// <summary>Passes a successful response on to the views.</summary>
public sealed class ForwardResponseCommand<TResponse, TSignal>(TResponse response, TSignal signal) :
    Command where TResponse : Response where TSignal : Signal<TResponse>
{
    public override void Execute()
    {
        if (response.isSuccess()) signal.Dispatch(response);
    }
}
