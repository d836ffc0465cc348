using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>A signal for one class of the server's messages.</summary>
interface IResponseSignal
{
    Type ResponseType { get; }
    void Dispatch(Response response);
}

/// <inheritdoc cref="IResponseSignal"/>
public abstract class ResponseSignal<T> : Signal<T>, IResponseSignal where T : Response
{
    Type IResponseSignal.ResponseType => typeof(T);
    void IResponseSignal.Dispatch(Response response) => Dispatch((T)response);
}
