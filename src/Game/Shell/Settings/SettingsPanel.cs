using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The settings at a table: what disturbs, and the colour of the felt.</summary>
public sealed class SettingsPanel : SidePanel
{
    const int Columns = 4;

    static readonly TextStyle ColorName = Text.Small with { Size = 14 };

    readonly ToggleGroup colors = new();

    public SettingsPanel() : base(400)
    {
        Duration = 0.5f;
        Body.Add(new Label("Settings", Text.Title, Palette.Paper), Place.TopLeft(4, 8).ByEdge);
        Body.Add(new Label("Table color", Text.Label with { Size = 20 }, Palette.Paper), Place.TopLeft(4, 285).ByEdge);
        for (int i = 0; i < Felt.Colors.Length; i++) Body.Add(Swatch(i), Place.TopLeft(i % Columns * 92, 328 + i / Columns * 126).ByEdge);
    }

    public event Action<int>? TableColorSelected;

    public void Offer(params ReadOnlySpan<Setting> settings)
    {
        for (int i = 0; i < settings.Length; i++)
            Body.Add(new SettingRow(settings[i], Body.Size.X, onPaper: false), Place.TopLeft(0, 65 + i * 62).ByEdge);
    }

    /// <summary>The server may know colours that this version of the game lacks.</summary>
    public void ShowTableColor(int color)
    {
        if (Body.Find<DrawnToggle>($"{color}") is { } swatch) swatch.On = true;
    }

    DrawnToggle Swatch(int color) =>
        new(84, 92, (canvas, area, chosen, press) => Draw(canvas, area, Felt.Colors[color], chosen, press == Press.Hover), colors, chosen =>
        {
            if (chosen) TableColorSelected?.Invoke(color);
        })
        { Name = $"{color}" };

    static void Draw(SKCanvas canvas, SKRect area, FeltColor color, bool chosen, bool hover)
    {
        Brush.Shadow(canvas, area, 16, 5);
        Felt.Swatch(canvas, area, 16, color);
        canvas.DrawRoundRect(area, 16, 16, Brush.Line(chosen || hover ? Palette.Gold : Palette.Paper.Fade(0.35f), chosen ? 4 : 1.5f));
        Text.Draw(canvas, color.Name, area.MidX, area.Bottom + 15, ColorName, chosen ? Palette.Glow : Palette.Mist, Align.Center);
        if (!chosen) return;
        Brush.Disc(canvas, area.Right - 4, area.Top + 4, 14, Palette.Gold, Palette.Amber);
        Icons.Draw(canvas, Icon.Check, area.Right - 4, area.Top + 4, 18, Palette.Cocoa);
    }
}

public sealed class SettingsPanelMediator(SettingsPanel view, SwitchedSettings switches, SettingsModel settings, UserSettingsRequestSignal request, TableColorChangedSignal colorChanged) : Mediator
{
    protected override void OnRegister()
    {
        view.Offer(switches.Sound, switches.Chat, switches.Vibration);
        view.ShowTableColor(settings.PreferredTableColor);
        view.TableColorSelected += OnTableColorSelected;
    }

    void OnTableColorSelected(int color)
    {
        settings.PreferredTableColor = color;
        request.Dispatch(true);
        colorChanged.Dispatch();
    }
}
