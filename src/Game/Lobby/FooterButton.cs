using Quellin.Controls;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>An icon with a caption in the lobby's footer, and a badge when there is something new.</summary>
public class FooterButton : DrawnButton
{
    public FooterButton(Icon sign, string name, Action click) : base(96, 80, DrawIcon(sign), click) => Name = name;

    public string Caption
    {
        get => Name;
        set
        {
            if (Name == value) return;
            Name = value;
            Redraw();
        }
    }

    /// <summary>The text on the badge, such as "3" or "99+". If it is empty, there is no badge.</summary>
    public string News
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Redraw();
        }
    } = "";

    protected override void Draw(SKCanvas canvas)
    {
        base.Draw(canvas);
        Text.Draw(canvas, Caption, Size.X / 2, 66, Text.Small, State == Press.Normal ? Palette.Mist : Palette.Glow, Align.Center);
        if (News != "") Badges.Count(canvas, Size.X / 2 + 24, 10, News);
    }

    static Action<SKCanvas, SKRect, Press> DrawIcon(Icon sign) => (canvas, area, press) =>
        Icons.Draw(canvas, sign, area.MidX, 28, 38, press == Press.Normal ? Palette.Paper : Palette.Glow);
}
