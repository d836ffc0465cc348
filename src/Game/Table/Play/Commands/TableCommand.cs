using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Brings the models up to date before the views hear of it. A refusal changes nothing.</summary>
public abstract class TableCommand<TResponse>(TResponse response, Signal<TResponse> updated) : Command where TResponse : Response
{
    public sealed override void Execute()
    {
        if (!response.isSuccess()) return;
        Update(response);
        updated.Dispatch(response);
    }

    protected abstract void Update(TResponse response);
}
