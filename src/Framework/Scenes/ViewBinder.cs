using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>Creates the mediator of each view on the stage, and registers both for scene events as long as the view exists.</summary>
public sealed class ViewBinder
{
    readonly SceneContext mediators;
    readonly SceneEventBinder events;

    public ViewBinder(Stage stage, IServiceProvider game, SceneEventBinder events)
    {
        mediators = new(game);
        this.events = events;
        stage.Created += Bind;
        stage.Destroyed += Unbind;
    }

    void Bind(Node view)
    {
        events.Add(view);
        if (mediators.Add(view) is { } mediator) events.Add(mediator);
    }

    void Unbind(Node view)
    {
        events.Remove(view);
        if (mediators.Remove(view) is { } mediator) events.Remove(mediator);
    }
}
