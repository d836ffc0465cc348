using Quellin.Controls;
using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A button that is pressed automatically. The player can't use it.</summary>
sealed class TutorialKey : Node
{
    readonly Drawing lit;

    /// <param name="draw">Its last argument is true if the button is selected.</param>
    public TutorialKey(Action<SKCanvas, SKRect, bool> draw)
    {
        Add(new Drawing((canvas, area) => draw(canvas, area, false)), Place.All());
        lit = Add(new Drawing((canvas, area) => draw(canvas, area, true)) { Alpha = 0 }, Place.All());
    }

    public bool On { set => lit.Alpha = value ? 1 : 0; }

    public Motion LightTo(float to, float seconds) => lit.FadeTo(to, seconds, Ease.SineIn);
}
