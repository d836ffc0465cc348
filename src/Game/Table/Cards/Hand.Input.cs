using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// A press lifts a card and another one plays it, and so does a pull upwards; sliding along the hand lifts one card after the other.
/// While the player chooses the kitty, one press is enough.
/// </summary>
public sealed partial class Hand
{
    const float NonKittyDragThreshold = 0.3f, KittyDragThreshold = 0.4f; // of the window's height
    const float Nudge = 30, Raised = 54;
    const double DoubleClick = 0.4; // seconds

    Card? pointed;
    bool done; // this press has had its effect
    double kittyChoiceTime = double.NegativeInfinity;
    SKPoint kittyChoicePoint;

    /// <summary>It stands out of the hand and is played next.</summary>
    public Card? SelectedCard { get; private set; }

    public void SelectCard(Card card)
    {
        if (card == SelectedCard) return;
        DeselectCard();
        SelectedCard = card;
        CanFocus = true; // a press elsewhere takes the focus, and the card sinks back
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
        done = State == HandState.KITTY && IsSecondClick(pointer);
        if (done) return true;
        var card = Under(pointer);
        if (card == null) DeselectCard();
        else if (card != SelectedCard) SelectCard(card);
        else if (State == HandState.GAME)
        {
            if (!Play(card)) DeselectCard();
            done = true;
        }
        return true;
    }

    protected override void OnDrag(Pointer pointer)
    {
        if (done) return;
        var card = Under(pointer);
        if (SelectedCard is { } selected && pointer.Height > ThresholdAt(card)) Play(selected);
        else if (State == HandState.GAME && card != null) SelectCard(card);
    }

    protected override void OnRelease(Pointer pointer)
    {
        var card = Under(pointer);
        if (State == HandState.GAME && card != null) return; // it stays lifted
        if (!done && card != null && card == SelectedCard) Play(card);
        DeselectCard();
    }

    // In the game, what may not be played is no card for the pointer.
    Card? Under(Pointer pointer) =>
        Stage!.At(pointer.Point) is Card card && card.Parent == this && (card.isClickable || State == HandState.KITTY) ? card : null;

    // The upper row stands higher than the threshold for the others.
    float ThresholdAt(Card? card) => State == HandState.KITTY && card != null && model.IsKitty(card) ? KittyDragThreshold : NonKittyDragThreshold;

    bool Play(Card card)
    {
        done = Mediator?.PlayCard(card) == true;
        if (State == HandState.KITTY)
        {
            kittyChoiceTime = Stage!.Time;
            kittyChoicePoint = Stage.Pointer.Point;
        }
        return done;
    }

    // Cards are played by two clicks, so players put them away like that, too. The second click would hit the neighbour, or the card in flight.
    bool IsSecondClick(Pointer pointer) => Stage!.Time - kittyChoiceTime < DoubleClick && SKPoint.Distance(pointer.Point, kittyChoicePoint) < Nudge;

    // Cards that move below a resting pointer stay down.
    void Point(Card card, bool over)
    {
        if (over && Stage!.Pointer.Time == Stage.Time) pointed = card;
        else if (pointed == card) pointed = null;
        Rise(card);
    }

    // Only while it is held: it may lie in the kitty panel, or be on its way to the table.
    void Rise(Card card)
    {
        if (card.Lift != LiftOf(card) && model.GetIndex(card) != HandModel.INDEX_ERROR) Settle(card, Lifting);
    }

    float LiftOf(Card card) => card == SelectedCard ? Raised : card == pointed && card.isClickable ? Nudge : 0;

    void Forget(Card card)
    {
        if (card == SelectedCard) DeselectCard();
        if (card == pointed) pointed = null;
        card.Lift = 0;
    }
}
