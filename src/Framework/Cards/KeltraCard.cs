using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

public enum SuitType { NONE, CLUBS, DIAMONDS, SPADES, HEARTS, JOKER }

public enum RankType { NONE, ACE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, EIGHT, NINE, TEN, JACK, QUEEN, KING, LITTLEJOKER, BIGJOKER }

/// <summary>A playing card with two sides. Until <see cref="Initialize"/> is called, both show the back.</summary>
public class KeltraCard : Node
{
    public const float Tall = 182, Wide = Tall * Look.Cards.Aspect;

    const float Low = 1, High = 8; // the shadow of a raised card appears at this distance, and is fully visible after this much more

    static readonly SKRect Whole = new(0, 0, Wide, Tall);
    static readonly Sketch Back = WithShadow(canvas => Look.Cards.Back(canvas, Whole));
    static readonly Sketch Shadow = new(new(Wide, Tall), canvas => Look.Cards.Shadow(canvas, Whole));
    static readonly Dictionary<(SuitType, RankType), Sketch> Faces = []; // shared by all tables

    Sketch face = Back;
    SKColorFilter? filter;

    public KeltraCard()
    {
        Size = new(Wide, Tall);
        Solid = true;
    }

    public SuitType Suit { get; private set; }
    public RankType Rank { get; private set; }

    /// <summary>The card's colours are multiplied by this one.</summary>
    public SKColor Tint
    {
        get;
        set
        {
            if (!Set(ref field, value)) return;
            filter?.Dispose();
            filter = value.WithAlpha(255) == SKColors.White ? null : SKColorFilter.CreateBlendMode(value.WithAlpha(255), SKBlendMode.Modulate);
        }
    } = SKColors.White;

    public void Initialize(SuitType suit, RankType rank)
    {
        Suit = suit;
        Rank = rank;
        Name = $"{rank} OF {suit}";
        if (!Faces.TryGetValue((suit, rank), out var drawing))
        {
            drawing = WithShadow(canvas => DrawFace(canvas, suit, rank));
            Faces[(suit, rank)] = drawing;
        }
        face = drawing;
        Invalidate();
    }

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        float density = Stage!.Density;
        alpha *= Tint.Alpha / 255f;
        DrawShadow(canvas, density, alpha);
        if (TurnedAway) canvas.Scale(-1, 1, Wide / 2, 0);
        (TurnedAway ? Back : face).Draw(canvas, density, alpha, filter);
    }

    protected override void OnDestroy() => filter?.Dispose();

    // Card and shadow are one picture, because drawing rotated pictures takes most of a frame's time.
    static Sketch WithShadow(Action<SKCanvas> side) => new(new(Wide, Tall), canvas =>
    {
        Look.Cards.Shadow(canvas, Whole);
        side(canvas);
    });

    // A raised card has a second shadow. It falls straight down however the card is turned, and farther the higher the card is.
    void DrawShadow(SKCanvas canvas, float density, float alpha)
    {
        float fall = -Position.Z * 0.12f;
        if (fall <= Low) return;
        var (sin, cos) = MathF.SinCos(-Angles.Z * MathF.PI / 180);
        canvas.Save();
        canvas.Translate(fall * sin, fall * cos);
        Shadow.Draw(canvas, density, alpha * Math.Min(1, (fall - Low) / High));
        canvas.Restore();
    }

    static void DrawFace(SKCanvas canvas, SuitType suit, RankType rank)
    {
        if (suit == SuitType.JOKER) Look.Cards.Face(canvas, Whole, rank == RankType.LITTLEJOKER ? Joker.Little : Joker.Big);
        else Look.Cards.Face(canvas, Whole, (Rank)rank, SignOf(suit));
    }

    static Suit SignOf(SuitType suit) => suit switch
    {
        SuitType.CLUBS => Look.Suit.Clubs,
        SuitType.DIAMONDS => Look.Suit.Diamonds,
        SuitType.SPADES => Look.Suit.Spades,
        SuitType.HEARTS => Look.Suit.Hearts,
        SuitType.NONE or SuitType.JOKER => throw new ArgumentException($"{suit} has no sign."),
    };
}
