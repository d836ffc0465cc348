/*
 * Holds two sections side by side in a clipped window: the last trick and, once added, the grid of
 * remaining cards. Choosing a tab slides both by one panel width, so exactly one is in view at
 * rest; swipes and the preview work by selecting tabs too. Calls about the remaining cards are
 * passed on to the grid and do nothing on tables without one.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The cards of the last trick and, where the table offers it, the remaining cards beside them.</summary>
public sealed class TableCardsPanelController : HeaderPanel
{
    const float Width = 438, Sliding = 0.37f;

    readonly SwipeDetectedSignal swipe;
    readonly Node sections;
    readonly Node last4 = new() { Size = new(Width, 138) };
    readonly Label title = new("Last trick", Text.Heading, Palette.Paper);
    readonly TabBar tabs = new(["Last trick", "Cards left"]) { Size = new(Width - 24, 44), Active = false };
    readonly LastPlayedCard[] lastPlayedCards;
    RemainingCardsController? remainingCards;

    public TableCardsPanelController(SwipeDetectedSignal swipe) : base(Width, 198)
    {
        this.swipe = swipe;
        // Clipping hides the section that waits outside the panel's edge.
        sections = Body.Add(new Node { Size = last4.Size, Clips = true }, Place.Bottom(0).ByEdge);
        sections.Add(last4);
        // Centred as a group: the four cards stand at -148.5, -49.5, 49.5 and 148.5.
        lastPlayedCards = [.. Enumerable.Range(0, 4).Select(i => last4.Add(new LastPlayedCard(), Place.Center((i - 1.5f) * 99, 5)))];
        Body.Add(title, Place.Top(32));
        Body.Add(tabs, Place.Top(32));
    }

    /// <summary>
    /// Call it once per panel, since each call adds its own handlers for tabs and swipes.
    /// </summary>
    public void AddRemainingCards(RemainingCardsController remainingCards)
    {
        this.remainingCards = remainingCards;
        title.Active = false;
        tabs.Active = true;
        sections.Add(remainingCards, Place.Center(Width, 5));
        tabs.Selected = remainingCards.IsShownFirst ? 1 : 0;
        // Jumps to the first section before the handler is attached, so the opening state doesn't
        // slide and isn't stored as the player's choice.
        ShowSection(tabs.Selected);
        tabs.Changed += chosen =>
        {
            remainingCards.IsShownFirst = chosen == 1;
            // For tab 1 the trick goes to -438 and the grid to 0; for tab 0 they go to 0 and 438.
            last4.MoveXTo(-chosen * Width, Sliding, Ease.QuintInOut);
            remainingCards.MoveXTo((1 - chosen) * Width, Sliding, Ease.QuintInOut);
        };
        this.Listen(swipe, way =>
        {
            // A swipe counts only while the panel is open, and not during the preview, which locks
            // the tabs.
            if (!IsOpen || !tabs.Usable) return;
            if (way == SwipeDirection.Left) tabs.Selected = 1;
            else if (way == SwipeDirection.Right) tabs.Selected = 0;
        });
    }

    /// <summary>Opens the panel without a press, first with the last trick and then with the remaining cards.</summary>
    /// <param name="duration">Seconds before it changes to the remaining cards.</param>
    public void Preview(float duration)
    {
        if (IsOpen) return;
        tabs.Usable = false;
        tabs.Selected = 0;
        Open();
        After(duration, () =>
        {
            tabs.Usable = true;
            tabs.Selected = 1;
        });
    }

    /// <summary>Shows a trick. Null is for a seat that has played nothing.</summary>
    public void SetCards(CardModel?[] cards, bool animate)
    {
        // Surplus cards are ignored, and with a shorter array the remaining places keep what they
        // show.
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

    /// <summary>
    /// Needs remainingCards to be set, so AddRemainingCards assigns it first.
    /// </summary>
    void ShowSection(int section)
    {
        last4.Position = new(-section * Width, 0, 0);
        remainingCards!.Position = new((1 - section) * Width, 5, 0);
    }
}
