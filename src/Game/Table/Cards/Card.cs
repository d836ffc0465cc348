#pragma warning disable CA1822, IDE0060 // its members are filled in next
using Quellin.Framework;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One of the table's cards, or a face-down dummy that stands for a card nobody may see.</summary>
public sealed class Card : KeltraCard
{
    static readonly SKColor Grey = new(0xFFA5ABB6);

    public CardModel model { get; private set; } = new(0);
    public bool isClickable { get; private set; }

    /// <summary>Chosen to be put away.</summary>
    public bool isInKittyPanel { get; set; }

    /// <summary>Made for one occasion: it is destroyed afterwards and never goes to the deck.</summary>
    public bool IsDummy { get; private set; }

    public void Initialize(int rawIndex)
    {
        model = new(rawIndex);
        Initialize(SuitOf(model.Suit), RankOf(model.Rank));
        Name = model.ToString();
        (isClickable, isInKittyPanel) = (true, false);
    }

    public void InitializeDummyCard()
    {
        Name = "DummyCard";
        (isClickable, isInKittyPanel, IsDummy) = (true, false, true);
    }

    public void SetClickable(bool canClick) => isClickable = canClick;

    /// <summary>Greys a card that may not be played.</summary>
    public void Highlight() => Tint = Grey;

    public void CancelHighlight() => Tint = SKColors.White;

    public void EnableGlow(float fadeInDuration, float fadeOutDuration, float glowingTime) { }

    public void DisableGlow() { }

    public void Reset()
    {
        CompleteMotions(callbacks: false);
        isInKittyPanel = false;
        CancelHighlight();
        DisableGlow();
        (HasShadow, Alpha, Spot) = (true, 1, new());
    }

    public bool IsEqual(Card? other) => other?.model.Index == model.Index;

    static SuitType SuitOf(Suits suit) => suit switch
    {
        Suits.NONE => SuitType.NONE,
        Suits.DIAMOND => SuitType.DIAMONDS,
        Suits.CLUB => SuitType.CLUBS,
        Suits.HEART => SuitType.HEARTS,
        Suits.SPADE => SuitType.SPADES,
        Suits.JOKER => SuitType.JOKER
    };

    static RankType RankOf(Ranks rank) => rank switch
    {
        Ranks.NONE => RankType.NONE,
        Ranks.ACE => RankType.ACE,
        Ranks.LITTLEJOKER => RankType.LITTLEJOKER,
        Ranks.BIGJOKER => RankType.BIGJOKER,
        _ => (RankType)(rank + 1)
    };
}
