using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A panel that opens downwards from the header. Only one is open at a time.</summary>
public abstract class HeaderPanel : Panel
{
    const float Top = 78, DropHeight = 24;

    readonly Glass glass;

    protected HeaderPanel(float width, float height)
    {
        Duration = 0.37f;
        glass = Add(new Glass { Size = new(width, height) });
    }

    /// <summary>Raised at each step while the panel opens or closes, so that its button can follow.</summary>
    public event Action? Moved;

    public override Node Body => glass;

    public void Toggle()
    {
        if (IsOpen) Close();
        else Open();
    }

    /// <param name="margin">Distance of the panel's right edge from that of the window.</param>
    public void PutAt(float margin) => glass.Place = Place.TopRight(margin, Top).ByEdge;

    protected override void Appear(float share)
    {
        glass.Alpha = share;
        glass.Position = glass.Position with { Y = (1 - share) * DropHeight - Top };
        Moved?.Invoke();
    }

    sealed class Glass : Node
    {
        public Glass() => Solid = AsOne = true;

        protected override void Draw(SKCanvas canvas) => Surfaces.Glass(canvas, new(0, 0, Size.X, Size.Y));
    }
}
