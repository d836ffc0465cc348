using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// The first press raises a card and the second one plays it; dragging a card upwards plays it, too. Sliding along the hand raises one card
/// after the other. While the player chooses the kitty, one press is enough.
/// </summary>
public sealed partial class Hand
{
    const float NonKittyDragThreshold = 0.3f, KittyDragThreshold = 0.4f; // of the window's height
    const float PointedLift = 12, SelectedLift = 54, DoubleClickDistance = 30;
    const double DoubleClickSeconds = 0.4;

    Card? pointed;
    bool isHandled; // the current press has had its effect
    double kittyChoiceTime = double.NegativeInfinity;
    SKPoint kittyChoicePoint;

    /// <summary>The raised card, which the next press plays.</summary>
    public Card? SelectedCard { get; private set; }

    public void SelectCard(Card card)
    {
        if (card == SelectedCard) return;
        DeselectCard();
        SelectedCard = card;
        CanFocus = true; // a press elsewhere takes the focus, which lowers the card
        Stage!.Focus = this;
        Rise(card);
    }

    public void DeselectCard()
    {
        if (SelectedCard is not { } card) return;
        SelectedCard = null;
        CanFocus = false;
        if (Stage?.Focus == this) Stage.Focus = null;
        Rise(card);
    }

    protected override void OnBlur() => DeselectCard();

    protected override bool OnPress(Pointer pointer)
    {
        isHandled = State == HandState.KITTY && IsSecondClick(pointer);
        if (isHandled) return true;
        var card = Under(pointer);
        if (card == null) DeselectCard();
        else if (card != SelectedCard) SelectCard(card);
        else if (State == HandState.GAME)
        {
            if (!Play(card)) DeselectCard();
            isHandled = true;
        }
        return true;
    }

    protected override void OnDrag(Pointer pointer)
    {
        if (isHandled) return;
        var card = Under(pointer);
        if (SelectedCard is { } selected && pointer.Height > ThresholdAt(card)) Play(selected);
        else if (State == HandState.GAME && card != null) SelectCard(card);
    }

    protected override void OnRelease(Pointer pointer)
    {
        var card = Under(pointer);
        if (State == HandState.GAME && card != null) return; // the card stays raised
        if (!isHandled && card != null && card == SelectedCard) Play(card);
        DeselectCard();
    }

    // During play, cards that may not be played ignore the pointer.
    Card? Under(Pointer pointer) =>
        Stage!.At(pointer.Point) is Card card && card.Parent == this && (card.isClickable || State == HandState.KITTY) ? card : null;

    // Cards in the upper row start higher, so their threshold is higher, too.
    float ThresholdAt(Card? card) =>
        State == HandState.KITTY && card != null && model.IsKitty(card) ? KittyDragThreshold : NonKittyDragThreshold;

    bool Play(Card card)
    {
        isHandled = Mediator?.PlayCard(card) == true;
        if (State == HandState.KITTY)
        {
            kittyChoiceTime = Stage!.Time;
            kittyChoicePoint = Stage.Pointer.Point;
        }
        return isHandled;
    }

    // Cards are played with two clicks, so players discard with two clicks as well. The second one would hit the neighbour, or the card in
    // flight.
    bool IsSecondClick(Pointer pointer) => Stage!.Time - kittyChoiceTime < DoubleClickSeconds
        && SKPoint.Distance(pointer.Point, kittyChoicePoint) < DoubleClickDistance;

    // Cards that move under a resting pointer aren't raised.
    void Point(Card card, bool over)
    {
        if (over && Stage!.Pointer.Time == Stage.Time) pointed = card;
        else if (pointed == card) pointed = null;
        Rise(card);
    }

    // Only cards in the hand are raised: others lie in the kitty panel or are on their way to the table.
    void Rise(Card card)
    {
        card.IsChosen = card == SelectedCard;
        if (card.Lift != LiftOf(card) && model.GetIndex(card) != HandModel.INDEX_ERROR) Settle(card, LiftSeconds);
    }

    float LiftOf(Card card) => card == SelectedCard ? SelectedLift : card == pointed && card.isClickable ? PointedLift : 0;

    void Forget(Card card)
    {
        if (card == SelectedCard) DeselectCard();
        if (card == pointed) pointed = null;
        card.Lift = 0;
        card.IsChosen = false;
    }
}
