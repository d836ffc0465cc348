using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>The back key was pressed, and neither a popup nor a panel has handled it.</summary>
public sealed class BackButtonSignal : Signal;

/// <summary>Handles the back key: the popup gets it first, then the panel, then the scene.</summary>
public sealed class BackButton
{
    readonly Layers layers;
    readonly PopupManager popups;
    readonly Panels panels;
    readonly BackButtonSignal scene;
    readonly IKeltraLogger logger;

    public BackButton(Stage stage, Layers layers, PopupManager popups, Panels panels, BackButtonSignal scene, IKeltraLogger logger)
    {
        this.layers = layers;
        this.popups = popups;
        this.panels = panels;
        this.scene = scene;
        this.logger = logger;
        stage.KeyPressed += press =>
        {
            if (press is { Key: Key.Escape, Repeat: false }) Press();
        };
    }

    /// <summary>Nothing is open in front of the scene: neither a popup nor a panel, and nobody waits for an answer.</summary>
    public bool ReachesScene => !layers.AreCovered && popups.PopupCount == 0 && !panels.AreOpen;

    public void Press()
    {
        logger.I("Escape/Back button pressed.");
        if (layers.AreCovered) return;
        if (popups.HandleBackButtonPressed()) logger.D("Popup manager consumed back button press event.");
        else if (popups.CoversAll) return; // it has to be closed by its buttons
        else if (panels.HandleBackButtonPressed()) logger.D("Panels consumed back button press event.");
        else scene.Dispatch();
    }
}
