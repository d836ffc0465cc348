using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Knows which panels are open. When one opens, the others are asked to close.</summary>
public sealed class Panels
{
    readonly IAudioManager audioManager;
    readonly IKeltraLogger logger;
    readonly List<Panel> open = [];

    public Panels(Stage stage, IAudioManager audioManager, IKeltraLogger logger)
    {
        this.audioManager = audioManager;
        this.logger = logger;
        stage.Created += Follow;
        stage.Destroyed += Forget;
    }

    /// <returns>False if no panel is open, or if the panel leaves the key to its scene.</returns>
    public bool HandleBackButtonPressed() => open.Count > 0 && AskBack(open[^1]);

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
