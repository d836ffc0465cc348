using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Updates the models before the views are notified. A refusal changes nothing.</summary>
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
