using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Plays the player's card at once if it is his turn and the server allows the card.</summary>
public sealed class HandMediator(Hand view, GameModel gameModel, ThrowCardRequestSignal throwCardRequestSignal) : Mediator
{
    /// <summary>Not selected while the trump is open, even if there is a bid: the hand is sorted when everything is decided.</summary>
    public RankRule CurrentRankRule => gameModel.IsTrumpDecided ? gameModel.currentRankRule : RankRule.NOT_SELECTED;
    public Suits CurrentTrump => gameModel.currentTrump;

    /// <returns>False if the card can't be played now.</returns>
    public bool PlayCard(Card? selectedCard)
    {
        switch (gameModel.GameState)
        {
            case FsmState.PLAY_TURN_ME when selectedCard != null && view.HandModel.IsAllowedCard(selectedCard.model.Index):
                Throw(selectedCard);
                return true;
            case FsmState.KITTY_CHOOSE_ME when selectedCard != null:
                view.HandleCardClickKitty(selectedCard);
                return true;
            default:
                return false;
        }
    }

    protected override void OnRegister() => view.Mediator = this;

    void Throw(Card card)
    {
        gameModel.StateMachine.HandleEvent(FsmEvent.CLIENT_PLAY, card);
        throwCardRequestSignal.Dispatch(new(card.model.Index, gameModel.turnID));
        view.SetAllCardsClickable();
        view.HandleCardThrowAnimation(card, animate: true, onComplete: null);
    }
}
