using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>For views that need few signals and no mediator.</summary>
static class NodeSubscriptions
{
    /// <summary>Listens until the view is destroyed.</summary>
    public static void Listen<THandler>(this Node view, SignalBase<THandler> signal, THandler handler) where THandler : Delegate =>
        view.Add(new Subscription(() => signal.Add(handler), () => signal.Remove(handler)));

    sealed class Subscription(Action begin, Action end) : Node
    {
        protected override void OnCreate() => begin();
        protected override void OnDestroy() => end();
    }
}
