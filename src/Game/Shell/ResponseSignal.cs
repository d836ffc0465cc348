using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The server has said something. There is one such signal for each class of its messages.</summary>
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
