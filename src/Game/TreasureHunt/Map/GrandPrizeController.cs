using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The grand prize at the end of the path. Its chest hops now and then; a press shows its contents.</summary>
public sealed class GrandPrizeController : Control
{
    const int ShortestRest = 5, LongestRest = 8; // seconds between two hops
    const float ChestSize = 146, LightRadius = 270;

    readonly Drawing chest;
    readonly List<Action<SKCanvas, float, float>> sideRewards = [];
    bool isClosed;

    public GrandPrizeController(Action open)
    {
        Name = "Grand prize";
        Size = new(264, 160);
        Clicked += open;
        Add(new Drawing(2 * LightRadius, 2 * LightRadius, DrawLight), Place.Bottom(76));
        Add(new Drawing(DrawPavilion), Place.All());
        chest = Add(new Drawing(ChestSize, ChestSize, DrawChest), Place.Bottom(62 + 16));
        Add(new Drawing(DrawSideRewards), Place.All());
    }

    public event Action? Clicked;

    /// <param name="closed">True when it was just won and the next run hasn't begun.</param>
    public void Show(IEnumerable<Action<SKCanvas, float, float>> rewards, bool closed)
    {
        isClosed = closed;
        sideRewards.Clear();
        if (!closed) sideRewards.AddRange(rewards);
        chest.Redraw();
        foreach (var child in Children) child.Redraw();
    }

    protected override float AlphaWhenOff => 1;

    protected override void Click() => Clicked?.Invoke();

    protected override void OnEnable()
    {
        base.OnEnable();
        Run(Hop());
    }

    protected override void Draw(SKCanvas canvas) => DrawFocus(canvas, Area, 20);

    static void DrawLight(SKCanvas canvas, SKRect area) => Brush.Light(canvas, area, Palette.Glow.Fade(0.8f));

    static void DrawPavilion(SKCanvas canvas, SKRect area)
    {
        float x = area.MidX, y = area.Bottom - 16;
        HuntPieces.Pavilion(canvas, x, y - 2);
        canvas.DrawOval(x, y, 92, 14, Brush.Soft(Palette.Shadow.Fade(0.5f), 7));
    }

    void DrawChest(SKCanvas canvas, SKRect area) =>
        Tokens.Draw(canvas, isClosed ? Token.Chest : Token.OpenChest, area.MidX, area.MidY, ChestSize);

    // In front of the chest, to its left and to its right.
    void DrawSideRewards(SKCanvas canvas, SKRect area)
    {
        ReadOnlySpan<SKPoint> places = [new(-88, -26), new(94, -26), new(-126, -16), new(138, -16)]; // the outer ones lie lower on the hill
        for (int i = 0; i < Math.Min(sideRewards.Count, places.Length); i++)
            sideRewards[i](canvas, area.MidX + places[i].X, area.Bottom + places[i].Y);
    }

    IEnumerator<Wait> Hop()
    {
        while (true)
        {
            yield return Wait.For(Random.Shared.Next(ShortestRest, LongestRest + 1));
            var hop = new Timeline(this).Append(chest.MoveYTo(100, 0.2f, Ease.QuadOut)).Append(chest.MoveYTo(78, 0.5f, Ease.BounceOut));
            yield return Wait.For(hop);
        }
    }
}
