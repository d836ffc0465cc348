using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The panel with six places for the discarded cards. It isn't their parent: they stay with the other cards of the table.</summary>
sealed class TutorialKittyPanel : Node
{
    const float Wide = 596, Tall = 190;

    public TutorialKittyPanel()
    {
        Size = new(Wide, Tall);
        Place = Place.Top(298 + Tall / 2);
        Position += new Vector3(0, 0, 2); // behind the cards
        Add(new Label("Discard six cards", Text.Heading, Palette.Paper), Place.Top(28));
    }

    /// <summary>A place's position, measured from the middle of the table.</summary>
    public Spot PlaceOnTable(int index)
    {
        var holder = Holder(index);
        float middle = Stage.Height / 2 + Position.Y; // the panel's position is measured from the upper edge
        return new(new(holder.MidX - Wide / 2, middle + Tall / 2 - holder.MidY, -0.1f * index), default, holder.Height / KeltraCard.Tall);
    }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Glass(canvas, new(0, 0, Wide, Tall), 26);
        for (int i = 0; i < TutorialCards.Discarded.Length; i++) Slots.Draw(canvas, Holder(i));
    }

    static SKRect Holder(int index) => Look.Cards.At(61 + index * 94.8f, 116, 118);
}
