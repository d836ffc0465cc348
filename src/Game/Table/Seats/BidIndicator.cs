using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The winning bid, on a tag that slides out from behind the player's plate.</summary>
public sealed class BidIndicator : Node
{
    const float Hidden = 10; // of the tag, when it is out

    Icon? sign;
    Vector2 inside, outside;

    public BidIndicator() => (Active, Name) = (false, nameof(BidIndicator));

    public string Text { get; private set; } = "";
    public bool IsOpen { get; private set; }

    public void Open(int amount, RankRule rankRule, ProfilePosition seat)
    {
        (Text, sign) = (rankRule == RankRule.TRUMP_SOLO ? $"BID: {amount}" : $"{amount}", TableSigns.Of(rankRule));
        Size = new(Look.Text.Width(Text, Look.Text.Label) + 32 + (sign == null ? 0 : 24), 30);
        (inside, outside) = WayAt(seat);
        Redraw();
        if (!Active) Place = Place.Center(inside.X, inside.Y);
        Move(open: true);
    }

    public void Close()
    {
        if (IsOpen) Move(open: false).Then(() => Active = false);
    }

    /// <summary>At once.</summary>
    public void Reset()
    {
        KillMotions();
        IsOpen = Active = false;
    }

    protected override void Draw(SKCanvas canvas)
    {
        var area = new SKRect(0, 0, Size.X, Size.Y);
        Surfaces.Paper(canvas, area, 10);
        canvas.DrawRoundRect(area, 10, 10, Brush.Line(Palette.Amber, 2));
        if (sign is { } icon) Icons.Draw(canvas, icon, area.Right - 24, area.MidY, 22, TableSigns.Ink(icon));
        Look.Text.Center(canvas, Text, area with { Right = sign == null ? area.Right : area.Right - 24 }, Look.Text.Label, Palette.Ink);
    }

    Motion Move(bool open)
    {
        KillMotions();
        IsOpen = open;
        Active |= open;
        return MoveTo(open ? outside : inside, 0.4f);
    }

    // The own plate lies beside the picture and has room above it, the others have it towards the middle of the table.
    (Vector2 Inside, Vector2 Outside) WayAt(ProfilePosition seat)
    {
        if (seat == ProfilePosition.BOTTOM) return (new(97, 0), new(97, 25 + Size.Y / 2 - Hidden / 2));
        float side = seat == ProfilePosition.RIGHT ? -1 : 1;
        return (new(0, -56), new(side * (66 + Size.X / 2 - Hidden), -56));
    }
}
