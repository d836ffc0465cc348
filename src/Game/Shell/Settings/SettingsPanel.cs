/*
 * Builds the side panel for settings at a table: a title, switch rows, a colour picker and a
 * feedback button. The constructor places the fixed parts, and the mediator then passes in three
 * switches through Offer.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The settings at a table: sounds, messages and the table's colour.</summary>
public sealed class SettingsPanel : SidePanel
{
    public SettingsPanel() : base(400)
    {
        Duration = 0.5f;
        Body.Add(new Label("Settings", Text.Title, Palette.Paper), Place.TopLeft(4, 8).ByEdge);
        // The event is looked up at each click, so handlers may be added after construction.
        var feedback = new Button("Send feedback", Kind.Ghost, () => FeedbackClicked?.Invoke(), Icon.Edit) { Size = new(Body.Size.X, 54) };
        Body.Add(feedback, Place.Bottom(0).ByEdge);
        Body.Add(new Label("Table color", Text.Label with { Size = 20 }, Palette.Paper), Place.TopLeft(4, 285).ByEdge);
        Body.Add(new TableColorPanel(), Place.TopLeft(0, 328).ByEdge);
    }

    public event Action? FeedbackClicked;

    /// <summary>
    /// Rows are only added, so a second call would cover the first ones. They start at 65, 127 and
    /// 189; a fourth would start at 251, just above the label at 285.
    /// </summary>
    public void Offer(params ReadOnlySpan<Setting> settings)
    {
        for (int i = 0; i < settings.Length; i++)
            Body.Add(new SettingRow(settings[i], Body.Size.X, onPaper: false), Place.TopLeft(0, 65 + i * 62).ByEdge);
    }
}

public sealed class SettingsPanelMediator(SettingsPanel view, SwitchedSettings switches) : Mediator
{
    protected override void OnRegister() => view.Offer(switches.Sound, switches.Chat, switches.Vibration);
}
