using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>The back key, when neither popup nor panel took it: it is the scene's.</summary>
public sealed class BackButtonSignal : Signal;

/// <summary>The one door for the back key. A press has one effect: on the popup, else on the panel, else on the scene.</summary>
public sealed class BackButton
{
    readonly Layers layers;
    readonly PopupManager popups;
    readonly Panels panels;
    readonly BackButtonSignal scene;
    readonly IKeltraLogger logger;

    public BackButton(Stage stage, Layers layers, PopupManager popups, Panels panels, BackButtonSignal scene, IKeltraLogger logger)
    {
        (this.layers, this.popups, this.panels, this.scene, this.logger) = (layers, popups, panels, scene, logger);
        stage.KeyPressed += press =>
        {
            if (press is { Key: Key.Escape, Repeat: false }) Press();
        };
    }

    public void Press()
    {
        logger.I("Escape/Back button pressed.");
        if (layers.AreCovered) return;
        if (popups.HandleBackButtonPressed()) logger.D("Popup manager consumed back button press event.");
        else if (popups.CoversAll) return; // it wants another answer
        else if (panels.HandleBackButtonPressed()) logger.D("Panels consumed back button press event.");
        else scene.Dispatch();
    }
}
