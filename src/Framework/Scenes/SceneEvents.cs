namespace Quellin.Framework;

public enum SceneEventType { Loading, Loaded, Shown, Unloading, Unloaded }

/// <summary>
/// On a public method without parameters of a view or a mediator: it runs when this happens to that scene, for as long as the view is there.
/// A scene's own views don't hear of its Loading and Unloaded: they don't exist then.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneEventAttribute(string scene, SceneEventType sceneEventType) : Attribute
{
    public string Scene => scene;
    public SceneEventType SceneEventType => sceneEventType;
}
