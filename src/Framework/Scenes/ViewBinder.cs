using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>Gives each view on the stage its mediator, and both of them their scene events, for as long as the view is there.</summary>
public sealed class ViewBinder
{
    readonly SceneContext mediators;
    readonly SceneEventBinder events;

    public ViewBinder(Stage stage, IServiceProvider game, SceneEventBinder events)
    {
        (mediators, this.events) = (new(game), events);
        stage.Created += Come;
        stage.Destroyed += Go;
    }

    void Come(Node view)
    {
        events.Add(view);
        if (mediators.Add(view) is { } mediator) events.Add(mediator);
    }

    void Go(Node view)
    {
        events.Remove(view);
        if (mediators.Remove(view) is { } mediator) events.Remove(mediator);
    }
}
