using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Six places for the cards that the bid's winner puts away. The cards stay children of the hand, which lies in front.</summary>
public sealed class KittyPanel : Node
{
    const int MaxKittySelect = 6;
    const float AnimateToKittySpeed = 0.4f, Opening = 0.5f;

    readonly Card?[] selectedKittyCards = new Card?[MaxKittySelect];
    readonly Node[] cardHolders; // they keep still while the panel grows
    readonly Glass glass = new();
    readonly Button discardButton;
    Action? onClose;
    bool open;

    public KittyPanel()
    {
        Size = new(596, 274);
        Active = false;
        Add(glass, Place.All());
        discardButton = glass.Add(new Button("", Kind.Go, DiscardButtonPressed) { Size = new(260, 54) }, Place.Top(229));
        cardHolders = [.. Enumerable.Range(0, MaxKittySelect).Select(i => Add(new Node { Size = Holder.Size }, Place.TopLeft(Holder.X(i), Holder.Y)))];
    }

    public KittyPanelMediator? Mediator { get; set; }
    public Hand? Hand { get; set; }

    /// <param name="onClose">Runs once, when the player has discarded or the panel is hidden.</param>
    public void Show(float seconds, Action? onClose)
    {
        _ = seconds;
        this.onClose = onClose;
        Array.Clear(selectedKittyCards);
        ShowCount();
        Open(true);
    }

    public void Hide()
    {
        Open(false);
        Close();
    }

    /// <param name="autoSelected">The server knows of it already.</param>
    public void AddCardToKittyPanel(Card card, bool animated, bool autoSelected)
    {
        int free = Array.IndexOf(selectedKittyCards, null);
        if (!open || free < 0) return;
        selectedKittyCards[free] = card;
        card.isInKittyPanel = true;
        Hand!.RemoveCardFromHand(card, animate: true);
        if (!autoSelected) Mediator?.CardAdded(card.model.Index);
        ShowCount();
        var place = card.SpotOn(cardHolders[free]);
        if (animated) card.Fly(place, AnimateToKittySpeed);
        else card.Put(place);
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

    void DiscardButtonPressed()
    {
        discardButton.Usable = false;
        Mediator?.Discard();
        Close();
    }

    void ShowCount()
    {
        int count = KittyCount();
        discardButton.Usable = count == MaxKittySelect;
        discardButton.Text = discardButton.Usable ? "Discard" : $"{count} of {MaxKittySelect}";
    }

    void Open(bool now)
    {
        if (open == now) return;
        open = Touchable = now;
        Active = true;
        glass.KillMotions();
        glass.FadeTo(now ? 1 : 0, Opening);
        glass.ScaleTo(now ? 1 : 0.9f, Opening).Then(() => Active = open);
    }

    void Close()
    {
        var tell = onClose;
        onClose = null;
        tell?.Invoke();
    }

    static class Holder
    {
        const float Tall = 118;

        public const float Y = 128;
        public static readonly Vector2 Size = new(Tall * Look.Cards.Aspect, Tall);

        public static float X(int index) => 61 + index * 94.8f;
    }

    sealed class Glass : Node
    {
        public Glass() => (AsOne, Alpha, Scale) = (true, 0, new(0.9f));

        protected override void Draw(SKCanvas canvas)
        {
            Surfaces.Glass(canvas, new(0, 0, Size.X, Size.Y), 26);
            Text.Draw(canvas, "Put six cards away", Size.X / 2, 32, Text.Heading, Palette.Paper, Align.Center);
            for (int i = 0; i < MaxKittySelect; i++) Slots.Draw(canvas, Look.Cards.At(Holder.X(i), Holder.Y, Holder.Size.Y));
        }
    }
}
