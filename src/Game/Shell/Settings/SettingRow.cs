/*
 * Links a Setting to a switch: the value is read when the row is enabled and written when the
 * player changes it. The switch holds the state in between, and drawing takes its colours from
 * there.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A setting with its icon, its name and a switch. It is refreshed whenever it becomes visible.</summary>
sealed class SettingRow : Node
{
    readonly Setting setting;
    readonly bool onPaper;
    readonly Switch knob;

    public SettingRow(Setting setting, float width, bool onPaper)
    {
        this.setting = setting;
        this.onPaper = onPaper;
        Size = new(width, 62);
        knob = Add(new Switch(changed: Change) { Size = new(72, 38) }, Place.Right(0).ByEdge);
    }

    protected override void OnEnable() => knob.On = setting.Read();

    protected override void Draw(SKCanvas canvas)
    {
        // On paper the icon fades while the setting is off; elsewhere both states look alike and
        // only the switch tells them apart.
        var (sign, ink) = (onPaper, knob.On) switch
        {
            (true, true) => (Palette.Bronze, Palette.Ink),
            (true, false) => (Palette.Clay.Fade(0.6f), Palette.Ink),
            (false, _) => (Palette.Glow, Palette.Paper)
        };
        Icons.Draw(canvas, setting.Sign, 22, Size.Y / 2, 30, sign);
        Text.Draw(canvas, setting.Name, 54, Size.Y / 2, Text.Label with { Size = 20 }, ink);
    }

    void Change(bool on)
    {
        Redraw();
        setting.Write(on);
    }
}
