/*
 * Adds the settings to the lobby and to the table, each with a screenshot for the feedback form.
 * The lobby takes it before the settings open, the table only when the player asks for feedback
 * and the settings panel has closed again.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

public sealed class LobbySettings(SettingsView panel, ScreenshotUtil screenshots) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        lobby.Panels.Add(panel);
        lobby.FooterRight.Put(new FooterButton(Icon.Settings, "Settings", () => screenshots.TakeScreenshot(Open)), order: 0);
    }

    // The screenshot shows the lobby before any panel covered it.
    void Open(SharedImage picture)
    {
        panel.Feedback.ScreenshotImage = picture;
        panel.Open();
    }
}

public sealed class TableSettings(SettingsPanel panel, FeedbackView feedback, ScreenshotUtil screenshots) : ITableAddOn
{
    const float HideSeconds = 0.1f; // until the settings panel has disappeared from the screenshot

    public bool InPractice => true;

    public void AddTo(TableScreen table)
    {
        table.Panels.Add(panel);
        table.Panels.Add(feedback);
        // Lets go of the screenshot, so that the next feedback doesn't start with an old picture.
        feedback.Closed += () => feedback.ScreenshotImage = null;
        panel.FeedbackClicked += () =>
        {
            panel.Close();
            // Waits for the closing animation plus 0.1 seconds, since the panel would otherwise
            // cover the table in the picture.
            table.After(panel.Duration + HideSeconds, () => screenshots.TakeScreenshot(OpenFeedback));
        };
        table.Header.AddTool(Icon.Settings, "Settings", panel.Open, order: 0);
    }

    void OpenFeedback(SharedImage picture)
    {
        if (feedback.Gone) return; // the player has left the table meanwhile
        feedback.ScreenshotImage = picture;
        feedback.Open();
    }
}
