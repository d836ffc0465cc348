using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows all hands when the rest of a round is decided, and two lines that say why.</summary>
public sealed class FastGameEndController : Node
{
    const float NextCardDelay = 0.1f, CardFadeSeconds = 0.5f, SlideSeconds = 0.5f, SlideDistance = 700;
    const float SideHandOffset = 276, TextMargin = 84; // offset of the hands at the sides, and the space between them and the lines

    static readonly Place[] Places =
        [Place.Top(724), Place.TopLeft(SideHandOffset, 370), Place.Top(278), Place.TopRight(SideHandOffset, 370)];
    static readonly TextStyle Style = Text.Display with { Size = 42 };

    readonly FastEndAnimationToggleSignal toggle;
    readonly Node[] hands;
    readonly Node lines = new();

    public FastGameEndController(FastEndAnimationToggleSignal toggle)
    {
        this.toggle = toggle;
        Place = Place.All();
        Active = false;
        Add(new Drawing(DrawShade) { Size = new(0, 110) }, Place.Top(0).ByEdge with { Fill = Vector2.UnitX });
        hands = [.. Places.Select((place, seat) => Add(new Node { Angles = new(0, 0, -OpenHand.TurnOf(seat)) }, place))];
        Add(lines, Place.Top(434));
    }

    /// <param name="ownSeat">The seat at the bottom of the screen.</param>
    /// <param name="bidWinner">The seat of the player who won the bid.</param>
    public void Show(int ownSeat, FastGameEndResponse response, int bidWinner, bool isSpectator, Deck deck, GameModel game)
    {
        Active = true;
        toggle.Dispatch(true);
        foreach (var hand in response.hands ?? [])
        {
            int viewSeat = Utils.ConvertServerPositionToViewPosition(ownSeat, hand.position);
            DisplayHand(viewSeat, hand.cards ?? [], deck, game, animate: !response.inBatch);
        }
        lines.Clear();
        if (isSpectator || FastEndWords.Of(response, ownSeat, bidWinner) is not { } words) return;
        lines.Size = new(Math.Max(Text.Width(words.First, Style), Text.Width(words.Second, Style)), 100);
        lines.Add(new Drawing(DrawGround), Place.All());
        OnResize();
        AddLine(words.First, Palette.Paper, 26, response.inBatch ? 0 : SlideDistance);
        AddLine(words.Second, Palette.Gold, -26, response.inBatch ? 0 : -SlideDistance);
    }

    /// <summary>Hides the hands. Their cards stay here until they are used again.</summary>
    public void Reset()
    {
        if (!Active) return;
        Active = false;
        toggle.Dispatch(false);
    }

    // In a narrow window the longest line doesn't fit between the hands, so the lines shrink.
    protected override void OnResize()
    {
        float room = Size.X - 2 * (SideHandOffset + TextMargin);
        lines.Scale = new(Math.Clamp(room / Math.Max(1, lines.Size.X), 0.5f, 1));
    }

    void DisplayHand(int viewSeat, int[] ids, Deck deck, GameModel game, bool animate)
    {
        var cards = ids.Select(deck.FindCardByIndex).OfType<Card>().ToList();
        foreach (var card in cards) card.model.AssignWeight(game.currentRankRule, game.currentTrump);
        cards = [.. cards.OrderBy(card => card.model.Weight)];
        for (int i = 0; i < cards.Count; i++)
        {
            hands[viewSeat].Add(cards[i]);
            cards[i].Put(OpenHand.Place(viewSeat, i, cards.Count));
            if (!animate) continue;
            cards[i].Alpha = 0;
            cards[i].FadeTo(1, CardFadeSeconds).After(i * NextCardDelay);
        }
    }

    // Darkens the table behind the header.
    static void DrawShade(SKCanvas canvas, SKRect area) =>
        Brush.Shade(canvas, area, 0, Palette.Night.Fade(0.75f), Palette.Night.Fade(0));

    static void DrawGround(SKCanvas canvas, SKRect area) =>
        canvas.DrawRoundRect(area, 50, 50, Brush.Soft(Palette.Night.Fade(0.42f), 26));

    void AddLine(string text, SKColor color, float up, float from)
    {
        var line = lines.Add(new Label(text, Style, color), Place.Center(from, up));
        if (from != 0) line.MoveXTo(0, SlideSeconds, Ease.BackOut);
    }
}
