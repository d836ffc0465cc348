using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// Six places for the cards that the bid's winner discards. The cards are shown on the panel but remain children of the hand, which is
/// drawn in front of it.
/// </summary>
public sealed class KittyPanel : ChoicePanel
{
    const int MaxKittySelect = 6;
    const float AnimateToKittySpeed = 0.4f, Wide = 596, Tall = 274;

    readonly Card?[] selectedKittyCards = new Card?[MaxKittySelect];
    readonly Button discardButton;
    readonly BidTag bid = new();

    public KittyPanel(CountDownTimer timer) : base("Discard six cards", Tall, timer, Wide)
    {
        Place = Place.Center(0, 31);
        Add(bid, Place.TopLeft(22, 17).ByEdge);
        discardButton = Add(new Button("", Kind.Go, DiscardButtonPressed) { Size = new(260, 54) }, Place.Top(229));
    }

    public KittyPanelMediator? Mediator { get; set; }
    public Hand? Hand { get; set; }

    /// <summary>
    /// When the time is over the server chooses the cards and sends the remaining hand, so the panel stays open until then.
    /// </summary>
    protected override bool ClosesItself => false;

    /// <param name="onClose">Runs once, when the player has discarded or the panel is hidden.</param>
    public void Show(int seconds, Action? onClose)
    {
        Array.Clear(selectedKittyCards);
        ShowCount();
        Open(seconds, onClose);
    }

    /// <summary>
    /// Shows the winning bid on the panel, because the upper row of cards covers the player's seat, where it is shown otherwise.
    /// </summary>
    public void ShowBid(int amount, RankRule rankRule) => bid.Write(amount, rankRule);

    /// <summary>Also works while the panel is closing, for the cards that the server has chosen.</summary>
    /// <param name="autoSelected">True if the server already knows of the choice.</param>
    public void AddCardToKittyPanel(Card card, bool animated, bool autoSelected)
    {
        int free = Array.IndexOf(selectedKittyCards, null);
        if (!Awake || free < 0) return;
        selectedKittyCards[free] = card;
        card.isInKittyPanel = true;
        Hand!.RemoveCardFromHand(card, animate: true);
        if (!autoSelected) Mediator?.CardAdded(card.model.Index);
        ShowCount();
        if (animated) card.Fly(PlaceOnTable(free), AnimateToKittySpeed);
        else card.Put(PlaceOnTable(free));
    }

    public void RemoveCardFromKittyPanel(Card card)
    {
        int place = Array.IndexOf(selectedKittyCards, card);
        if (place < 0) return;
        selectedKittyCards[place] = null;
        Mediator?.CardRemoved(card.model.Index);
        ShowCount();
        Hand!.AddCardToHand(card, isKitty: true);
        Hand.ReorderHand(animate: true);
    }

    public int KittyCount() => selectedKittyCards.Count(card => card != null);

    protected override void Draw(SKCanvas canvas)
    {
        base.Draw(canvas);
        for (int i = 0; i < MaxKittySelect; i++) Slots.Draw(canvas, Holder(i));
    }

    void DiscardButtonPressed()
    {
        discardButton.Usable = false;
        Mediator?.Discard();
        TellClosed();
    }

    void ShowCount()
    {
        int count = KittyCount();
        discardButton.Usable = count == MaxKittySelect;
        discardButton.Text = discardButton.Usable ? "Discard" : $"{count} of {MaxKittySelect}";
    }

    static SKRect Holder(int index) => Look.Cards.At(61 + index * 94.8f, 128, 118);

    // Ignores the scale of the panel, which may still be growing.
    Spot PlaceOnTable(int index)
    {
        var holder = Holder(index);
        return new(Position + new Vector3(holder.MidX - Wide / 2, Tall / 2 - holder.MidY, 0), default, holder.Height / KeltraCard.Tall);
    }
}
