using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A grid of all cards: those that have been played are faint.</summary>
public sealed class RemainingCardsController : Node
{
    const float Column = 27, Row = 31.5f;

    static readonly (Suits Suit, Suit Sign)[] Suits =
        [(Protocol.Suits.HEART, Suit.Hearts), (Protocol.Suits.DIAMOND, Suit.Diamonds), (Protocol.Suits.CLUB, Suit.Clubs), (Protocol.Suits.SPADE, Suit.Spades)];

    readonly GameModel gameModel;
    readonly HashSet<int> played = [];

    public RemainingCardsController(GameModel gameModel)
    {
        this.gameModel = gameModel;
        Size = new(406, 128);
    }

    public bool IsOut(int card) => !played.Contains(card);

    /// <summary>Ids of the cards that are still out. An empty list says nothing.</summary>
    public void SetRemainingCards(int[]? cards)
    {
        if (cards is not { Length: > 0 }) return;
        played.Clear();
        played.UnionWith(Enumerable.Range(1, Deck.DECK_SIZE).Except(cards));
        Redraw();
    }

    /// <summary>It was played.</summary>
    public void SetCard(CardModel model)
    {
        if (played.Add(model.Index)) Redraw();
    }

    public void Reset()
    {
        played.Clear();
        Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        for (int row = 0; row < Suits.Length; row++) DrawSuit(canvas, Row * (row + 0.5f) + 1, Suits[row].Suit, Suits[row].Sign);
        if (gameModel.IsPlain) return;
        Marks.Star(canvas, Size.X - 12, Row, 11, InkOf((int)Ranks.BIGJOKER, Palette.Gold));
        Marks.Star(canvas, Size.X - 12, Row * 3, 11, InkOf((int)Ranks.LITTLEJOKER, Palette.Paper), hollow: true);
    }

    void DrawSuit(SKCanvas canvas, float y, Suits suit, Suit sign)
    {
        var ink = SuitSigns.Bright(sign);
        SuitSigns.Draw(canvas, sign, 12, y, 17, ink);
        for (var rank = Ranks.TWO; rank <= Ranks.ACE; rank++)
            Text.Draw(canvas, TextOf(rank), 44 + ((int)rank - 1) * Column, y, Text.Label with { Size = 17 }, InkOf((int)suit * 13 + (int)rank, ink), Align.Center);
    }

    SKColor InkOf(int card, SKColor ink) => IsOut(card) ? ink : Palette.Mist.Fade(0.25f);

    static string TextOf(Ranks rank) => rank < Ranks.JACK ? $"{(int)rank + 1}" : $"{rank}"[..1];
}
