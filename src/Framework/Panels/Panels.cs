using Quellin.Controls;
using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Knows which panels are open. When one opens, the others are asked to close.</summary>
public sealed class Panels
{
    readonly Stage stage;
    readonly IAudioManager audioManager;
    readonly IKeltraLogger logger;
    readonly List<Panel> open = [];

    public Panels(Stage stage, IAudioManager audioManager, IKeltraLogger logger)
    {
        this.stage = stage;
        this.audioManager = audioManager;
        this.logger = logger;
        stage.Created += Follow;
        stage.Destroyed += Forget;
    }

    public bool AreOpen => open.Count > 0;

    /// <returns>False if no panel is open, or if the panel leaves the key to its scene.</returns>
    public bool HandleBackButtonPressed()
    {
        if (open.Count == 0) return false;
        if (stage.Focus is not TextField field || !field.IsBelow(open[^1])) return AskBack(open[^1]);
        stage.Focus = null; // the player is writing, and his text would be lost with the panel
        return true;
    }

    internal void Opened(Panel panel)
    {
        if (!panel.LiesOverOthers) CloseAll();
        open.Add(panel);
        logger.I($"{NameOf(panel)} panel opened");
    }

    internal void Closed(Panel panel)
    {
        if (open.Remove(panel)) logger.I($"{NameOf(panel)} panel closed");
    }

    void CloseAll()
    {
        foreach (var panel in open.AsEnumerable().Reverse().ToArray())
        {
            logger.I($"Closing current active panel : {NameOf(panel)}");
            AskBack(panel);
        }
    }

    bool AskBack(Panel panel)
    {
        if (!panel.OnBackButtonPressed()) return false;
        audioManager.PlaySfx("Close-Back");
        return true;
    }

    void Follow(Node node)
    {
        if (node is Panel panel) panel.Panels = this;
    }

    void Forget(Node node)
    {
        if (node is Panel panel) Closed(panel);
    }

    static string NameOf(Panel panel) => panel.Name != "" ? panel.Name : panel.GetType().Name;
}
