using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>
/// Changes scenes, one change after the other, and passes parameters to the new scene. Messages from the server wait during a change.
/// </summary>
public sealed class KeltraDirector
{
    /// <summary>The animation that covers a change.</summary>
    public enum LoadingType { None = -1, Default, TreasureHuntSolo, TreasureHuntPartner }

    sealed record Change(SceneMeta Target, Dictionary<string, object?>? Parameters, LoadingType LoadingType = LoadingType.None);

    readonly Node scenes, covers;
    readonly INetworkService network;
    readonly SceneEventBinder events;
    readonly IKeltraLogger logger;
    readonly Dictionary<string, SceneMeta> sceneMetas;
    readonly Dictionary<LoadingType, LoadingController> loadingControllers = [];
    readonly Queue<IEnumerator<Wait>> sceneChanges = [];
    Dictionary<string, object?>? parameters;
    bool busy;

    public KeltraDirector(Layers layers, IEnumerable<SceneMeta> sceneMetas, INetworkService network, SceneEventBinder events, IKeltraLogger logger)
    {
        scenes = layers.Scenes;
        covers = layers.Waiting;
        this.network = network;
        this.events = events;
        this.logger = logger;
        this.sceneMetas = sceneMetas.ToDictionary(meta => meta.Scene);
        CoverWith(LoadingType.Default, new CurtainController());
    }

    /// <summary>The scene that was opened last; empty before the first one.</summary>
    public string TopScene => Top?.Name ?? "";

    /// <summary>The top scene before the last change.</summary>
    public string PreviousScene { get; private set; } = "";

    public int StackCount => scenes.Children.Count;

    Node? Top => StackCount > 0 ? scenes.Children[^1] : null;

    /// <summary>Sets the animation for this kind of change. Kinds without one change the scene visibly.</summary>
    public void CoverWith(LoadingType type, LoadingController cover) => loadingControllers[type] = covers.Add(cover);

    /// <summary>Does nothing if the scene is on top already, except that the parameters are replaced.</summary>
    /// <param name="again">True to open it anew in this case.</param>
    public void ChangeScene(string scene, Dictionary<string, object?>? parameters = null, LoadingType loadingType = LoadingType.Default,
        bool again = false)
    {
        this.parameters = parameters;
        if (scene == TopScene && !again) return;
        if (sceneMetas.TryGetValue(scene, out var meta)) Enqueue(SceneChange(new(meta, parameters, loadingType)));
        else logger.W($"There is no scene {scene}.");
    }

    /// <summary>Closes an additive scene and returns to the one below it.</summary>
    public void UnloadTopScene(Dictionary<string, object?>? parameters = null)
    {
        this.parameters = parameters;
        if (StackCount > 1) Enqueue(UnloadTopSceneRoutine(parameters));
    }

    /// <summary>Whether another scene has replaced this one, or is about to: the curtain may still be closing.</summary>
    public bool HasLeft(string scene) => busy || TopScene != scene;

    /// <summary>The parameter of the current scene with that name, or the type's default.</summary>
    public T? GetParameter<T>(string key) => parameters?.GetValueOrDefault(key) is { } value ? (T)value : default;

    /// <summary>Returns the parameter and removes it.</summary>
    public T? ConsumeParameter<T>(string key)
    {
        var value = GetParameter<T>(key);
        parameters?.Remove(key);
        return value;
    }

    void Enqueue(IEnumerator<Wait> change)
    {
        sceneChanges.Enqueue(change);
        if (!busy) scenes.Run(DequeueRoutine());
    }

    IEnumerator<Wait> DequeueRoutine()
    {
        busy = true;
        while (sceneChanges.TryDequeue(out var change)) yield return scenes.Run(change);
        busy = false;
    }

    IEnumerator<Wait> SceneChange(Change change)
    {
        parameters = change.Parameters; // a call for a later change may have replaced them
        PreviousScene = TopScene;
        network.serverReceiveEnable = false;
        var before = change.Target.IsAdditive ? null : Top;
        if (StackCount == 0 || change.LoadingType == LoadingType.None)
        {
            Load(change);
            Unload(before);
        }
        else yield return scenes.Run(WithLoading(change, before));
        if (TopScene == change.Target.Scene) Tell(change, SceneEventType.Shown);
        network.serverReceiveEnable = true;
    }

    IEnumerator<Wait> WithLoading(Change change, Node? before)
    {
        var cover = loadingControllers.GetValueOrDefault(change.LoadingType);
        if (cover != null) yield return scenes.Run(cover.ShowAnimation());
        Unload(before);
        Load(change);
        yield return scenes.Run(WaitForStableFrame());
        Allocator.Trim(); // frees the old scene's pictures while the cover hides the delay
        if (cover != null) yield return scenes.Run(cover.HideAnimation());
    }

    IEnumerator<Wait> UnloadTopSceneRoutine(Dictionary<string, object?>? parameters)
    {
        PreviousScene = TopScene;
        Unload(Top);
        if (sceneMetas.TryGetValue(TopScene, out var below)) Tell(new(below, parameters), SceneEventType.Shown);
        yield break;
    }

    void Load(Change change)
    {
        Tell(change, SceneEventType.Loading);
        try
        {
            var scene = change.Target.Make();
            scene.Name = change.Target.Scene;
            scenes.Add(scene, Place.All());
            Tell(change, SceneEventType.Loaded);
        }
        catch (Exception fault) { logger.E($"{change.Target.Scene} could not be opened.", fault); }
    }

    void Unload(Node? scene)
    {
        if (scene == null) return;
        events.Dispatch(scene.Name, SceneEventType.Unloading);
        scene.Destroy();
        events.Dispatch(scene.Name, SceneEventType.Unloaded);
    }

    // A scene's events need its own parameters, even if another change was requested meanwhile.
    void Tell(Change change, SceneEventType type)
    {
        parameters = change.Parameters;
        events.Dispatch(change.Target.Scene, type);
    }

    /// <summary>The first frames of a scene take long, because its pictures are rendered then.</summary>
    IEnumerator<Wait> WaitForStableFrame()
    {
        const float longest = 0.3f, shortestWait = 0.5f;
        float elapsed = 0;
        for (int streak = 0; elapsed < shortestWait || streak < 3;)
        {
            float frame = scenes.Stage!.FrameTime;
            elapsed += frame;
            streak = frame < longest ? streak + 1 : 0;
            yield return Wait.Frame;
        }
    }
}
