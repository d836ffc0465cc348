using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The cards of the last trick and, beside them, those that are still out.</summary>
public sealed class TableCardsPanelController : HeaderPanel
{
    const float Width = 438, Sliding = 0.37f;

    readonly Node last4 = new() { Size = new(Width, 138) };
    readonly LastPlayedCard[] lastPlayedCards;
    readonly RemainingCardsController? remainingCards;

    /// <param name="remainingCards">Not at every table.</param>
    public TableCardsPanelController(SwipeDetectedSignal swipe, RemainingCardsController? remainingCards = null) : base(Width, 204)
    {
        var sections = Body.Add(new Node { Size = last4.Size, Clips = true }, Place.Bottom(0).ByEdge);
        sections.Add(last4);
        lastPlayedCards = [.. Enumerable.Range(0, 4).Select(i => last4.Add(new LastPlayedCard(), Place.Center((i - 1.5f) * 99, 5)))];
        this.remainingCards = remainingCards;
        if (remainingCards == null) Body.Add(new Label("Last trick", Text.Heading, Palette.Paper), Place.Top(34));
        else AddSection(sections, remainingCards, swipe);
    }

    /// <summary>A trick; an empty place for a seat that played nothing.</summary>
    public void SetCards(CardModel?[] cards, bool animate)
    {
        for (int i = 0; i < Math.Min(cards.Length, lastPlayedCards.Length); i++) lastPlayedCards[i].SetCard(cards[i], animate);
    }

    public void PlayCard(CardModel model) => remainingCards?.SetCard(model);
    public void SetRemainingCards(int[]? cards) => remainingCards?.SetRemainingCards(cards);
    public void ResetRemainingCards() => remainingCards?.Reset();

    public void Reset()
    {
        foreach (var card in lastPlayedCards) card.SetCard(null, animate: false);
        ResetRemainingCards();
    }

    void AddSection(Node sections, Node remaining, SwipeDetectedSignal swipe)
    {
        sections.Add(remaining, Place.Center(Width, 5));
        var tabs = Body.Add(new TabBar(["Last trick", "Cards left"]) { Size = new(Width - 24, 44) }, Place.Top(34));
        tabs.Changed += chosen =>
        {
            last4.MoveXTo(-chosen * Width, Sliding, Ease.QuintInOut);
            remaining.MoveXTo((1 - chosen) * Width, Sliding, Ease.QuintInOut);
        };
        this.Listen(swipe, way =>
        {
            if (way is SwipeDirection.Left or SwipeDirection.Right) tabs.Selected = way == SwipeDirection.Left ? 1 : 0;
        });
    }
}
