namespace Quellin.Framework;

public enum SceneEventType { Loading, Loaded, Shown, Unloading, Unloaded }

/// <summary>
/// For public methods without parameters of a view or a mediator: the method is called when this happens to that scene, as long as the view exists.
/// A scene's own views never receive Loading and Unloaded, because they don't exist at that time.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneEventAttribute(string scene, SceneEventType sceneEventType) : Attribute
{
    public string Scene => scene;
    public SceneEventType SceneEventType => sceneEventType;
}
