using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>The queue of popups. The first one is visible, in front of a mask that all popups share.</summary>
public sealed class PopupManager
{
    readonly Node canvas, scenes;
    readonly IKeltraLogger logger;
    readonly Mask mask;
    readonly List<Popup> popupQueue = [];
    Popup? activePopup;

    public PopupManager(Layers layers, IKeltraLogger logger)
    {
        canvas = layers.TopCanvas;
        scenes = layers.Scenes;
        this.logger = logger;
        mask = canvas.Add(new Mask(), Place.Ground);
        canvas.Stage!.Destroyed += OnDestroyed;
    }

    /// <summary>The number of popups, including the visible one.</summary>
    public int PopupCount => popupQueue.Count;

    /// <summary>The visible popup blocks everything else.</summary>
    public bool CoversAll => activePopup?.BackgroundMask > 0;

    internal Node? TopScene => scenes.Children is [.., var top] ? top : null;

    public bool Contains(Popup popup) => popupQueue.Contains(popup);

    /// <summary>A popup of this type is visible or waiting.</summary>
    public bool Contains<T>() where T : Popup => popupQueue.OfType<T>().Any();

    public void Add(Popup popup)
    {
        if (popup.Gone || Contains(popup)) return;
        int place = popup.Priority == PopupPriority.IMMEDIATE ? 0 : popupQueue.FindIndex(other => other.Priority < popup.Priority);
        popupQueue.Insert(place < 0 ? popupQueue.Count : place, popup);
        if (popupQueue[0] != activePopup) ShowFirst();
    }

    public void Remove(Popup popup)
    {
        if (!popupQueue.Remove(popup)) return;
        if (popup == activePopup) ShowFirst();
        else popup.Retire();
    }

    /// <returns>False if no visible popup handles the back key.</returns>
    public bool HandleBackButtonPressed() => activePopup?.HandleBackButton() == true;

    // This runs callbacks, which may show or remove popups themselves.
    void ShowFirst()
    {
        float seconds = activePopup?.ClosingDuration ?? 0;
        Close();
        popupQueue.RemoveAll(popup => popup.Gone); // destroyed with their scene before they were shown
        while (activePopup == null && popupQueue.FirstOrDefault() is { IsClosing: true } first) first.FinishClosing(); // it is shown again
        if (activePopup == null && popupQueue.Count > 0) Open(popupQueue[0]);
        mask.Darken(activePopup?.BackgroundMask ?? 0, activePopup?.OpeningDuration ?? seconds);
    }

    void Close()
    {
        if (activePopup is not { } popup) return;
        activePopup = null;
        logger.I($"{NameOf(popup)} closing animation started.");
        popup.OnDismiss();
    }

    void Open(Popup popup)
    {
        activePopup = popup;
        logger.I($"{NameOf(popup)} openning animation started.");
        popup.OnShow(canvas);
    }

    void OnDestroyed(Node node)
    {
        if (canvas.Gone) return; // the whole stage is being destroyed
        foreach (var popup in canvas.Children.OfType<Popup>().Union(popupQueue).ToArray())
            if (popup.BelongsTo(node)) popup.Destroy();
        if (node is Popup gone) Forget(gone);
    }

    void Forget(Popup popup)
    {
        popupQueue.Remove(popup);
        bool wasActive = popup == activePopup;
        if (wasActive) activePopup = null;
        popup.End();
        if (wasActive) ShowFirst();
    }

    static string NameOf(Popup popup) => popup.Name != "" ? popup.Name : popup.GetType().Name;
}
