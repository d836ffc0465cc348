/*
 * Draws a plate with name and chips, and unfolds it to show the level. PutAt chooses the layout,
 * Show fills it, and Open slides a share between 0 and 1, from which Unfold derives the height and
 * the level's visibility. LayOut places the labels again after a change of seat, player or share.
 * Presses go to the action given by the owner.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A player's name and chips. A press on it, or on his picture, shows his level.</summary>
public sealed class SeatPlate : Control
{
    const float Fold = 18, UnfoldSeconds = 0.2f;

    static readonly TextStyle Names = Text.Label with { Size = 16 };

    readonly Label name = new("", Names, Palette.Paper, width: 1, align: Align.Center) { MaxLines = 1 };
    readonly Label level = new("", Text.Small, Palette.Mist) { Alpha = 0 };
    readonly Action click;
    bool isBeside;
    float open; // 0 to 1

    public SeatPlate(Action click)
    {
        this.click = click;
        Add(name);
        Add(level);
        Add(Chips);
    }

    public string UserName => name.Text;
    public SeatChips Chips { get; } = new();
    public bool IsOpen { get; private set; }

    protected override float AlphaWhenOff => 1;

    /// <summary>The plate is below the player's picture. The player's own is beside it, because his cards need the space below.</summary>
    public void PutAt(ProfilePosition seat)
    {
        isBeside = seat == ProfilePosition.BOTTOM;
        Chips.Side = isBeside ? BonusPosition.Top : BonusPosition.Bottom;
        Place = Place.Center(isBeside ? 97 : 0, isBeside ? 25 : -32) with { Pivot = new(0.5f, 1) };
        Unfold(open);
    }

    /// <summary>
    /// Needs PutAt first, because the name is fitted to the width that LayOut gave it. The chips
    /// are switched before LayOut, which puts the name 9 lower when they are hidden.
    /// </summary>
    public void Show(User user)
    {
        name.Text = user.ShortName();
        name.Style = Text.Fit(name.Text, Names, name.Size.X);
        Chips.Active = !user.isBot;
        LayOut();
    }

    public void ShowLevel(int value) => level.Text = $"Level: {value}";

    public void Open(bool isOpen)
    {
        if (IsOpen == isOpen) return;
        IsOpen = isOpen;
        // Starts from the current share, so turning round halfway causes no jump.
        Slide(open, isOpen ? 1 : 0, UnfoldSeconds, Unfold);
    }

    public void Reset()
    {
        name.Text = level.Text = "";
        Chips.Set(0);
    }

    protected override void Click() => click();

    protected override bool Contains(SKPoint point)
    {
        // The middle of the picture in the plate's coordinates, which follows from PutAt and
        // Unfold. At the bottom seat the plate's middle is 97 to the right and half its width is
        // 85, so the picture's middle is 12 left of the edge. Change them together.
        var picture = isBeside ? new SKPoint(-12, 25) : new SKPoint(66, -32);
        return base.Contains(point) || SKPoint.Distance(point, picture) < Seats.Radius;
    }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Glass(canvas, Area, 14);
        DrawEdge(canvas, Area, 14);
    }

    void Unfold(float share)
    {
        open = share;
        level.Alpha = share;
        // At the bottom seat the height grows from 50 to 68, elsewhere from 48 to 66.
        Size = isBeside ? new(170, 50 + share * Fold) : new(132, 48 + share * Fold);
        LayOut();
    }

    void LayOut()
    {
        float top = isBeside ? 16 : 18, aside = isBeside ? 14 : 0;
        name.Size = new(isBeside ? 122 : 116, name.Size.Y);
        name.Place = Place.Top(aside, Chips.Active ? top + 1 : top + 10);
        Chips.Place = Place.Top(aside, top + 19);
        level.Place = Place.Top(aside, top + 37);
    }
}
