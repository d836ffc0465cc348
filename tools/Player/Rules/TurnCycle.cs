using Quellin.Protocol;
using static Quellin.Player.TurnCycle.State;
using static Quellin.Player.TurnCycle.Event;

namespace Quellin.Player;

/// <summary>
/// The states of the real game's table while cards are played. An event without a transition would lock the player's hand, or unlock it at the
/// wrong time.
/// </summary>
sealed class TurnCycle
{
    internal enum State
    {
        GameStart, KittyChooseMe, PlayTurnOpponent, PlayTurnMe, WaitingPlayResponse, PlayReceivedForMe,
        TurnFinished, RoundFinished, GameFinished, WaitingTurnStartMe, WaitingTurnStartOpponent
    }

    internal enum Event { UpdatedUserHand, ChooseKitty, CompleteKitty, ClientPlay, PlayResponseMe, NextUserMe, NextUserOpponent, TurnEnd, RoundEnd, GameEnd }

    static readonly Dictionary<(State, Event), State> Transitions = new()
    {
        { (GameStart, UpdatedUserHand), GameStart },
        { (PlayTurnMe, UpdatedUserHand), GameStart },
        { (PlayTurnOpponent, UpdatedUserHand), GameStart },
        { (GameStart, ChooseKitty), KittyChooseMe },
        { (PlayTurnMe, ChooseKitty), KittyChooseMe },
        { (PlayTurnOpponent, ChooseKitty), KittyChooseMe },
        { (GameStart, CompleteKitty), GameStart },
        { (GameStart, NextUserMe), PlayTurnMe },
        { (GameStart, NextUserOpponent), PlayTurnOpponent },
        { (KittyChooseMe, CompleteKitty), WaitingTurnStartMe },
        { (WaitingTurnStartMe, NextUserMe), PlayTurnMe },
        { (WaitingTurnStartOpponent, NextUserOpponent), PlayTurnOpponent },
        { (PlayTurnOpponent, NextUserOpponent), PlayTurnOpponent },
        { (PlayTurnOpponent, NextUserMe), PlayTurnMe },
        { (PlayTurnMe, ClientPlay), WaitingPlayResponse },
        { (WaitingPlayResponse, PlayResponseMe), PlayReceivedForMe },
        { (PlayTurnMe, PlayResponseMe), PlayReceivedForMe },
        { (PlayReceivedForMe, NextUserOpponent), PlayTurnOpponent },
        { (PlayTurnOpponent, TurnEnd), TurnFinished },
        { (PlayReceivedForMe, TurnEnd), TurnFinished },
        { (TurnFinished, NextUserOpponent), PlayTurnOpponent },
        { (TurnFinished, NextUserMe), PlayTurnMe },
        { (TurnFinished, RoundEnd), RoundFinished },
        { (TurnFinished, GameEnd), GameFinished },
        { (RoundFinished, UpdatedUserHand), GameStart },
        { (GameFinished, UpdatedUserHand), GameStart },
    };

    State state;

    public void Play() => Handle(ClientPlay);

    /// <param name="isMine">The message is about the player's seat.</param>
    public void Follow(Response message, bool isMine)
    {
        switch (message)
        {
            case UpdatedUserHandResponse: Handle(UpdatedUserHand); break;
            case ChooseKittyTimerResponse when isMine: Handle(ChooseKitty); break;
            case CompleteKittyResponse: Handle(CompleteKitty); break;
            case NextUserResponse: Handle(isMine ? NextUserMe : NextUserOpponent); break;
            case ThrowCardResponse when isMine: Handle(PlayResponseMe); break;
            case TurnResultResponse: Handle(TurnEnd); break;
            case RoundResultResponse: Handle(RoundEnd); break;
            case GameResultResponse: Handle(GameEnd); break;
        }
    }

    /// <summary>Sets the state from a snapshot.</summary>
    public void Reset(ServerGameState game, bool isMine) => state = game switch
    {
        ServerGameState.KITTY when isMine => KittyChooseMe,
        ServerGameState.PLAY => isMine ? PlayTurnMe : PlayTurnOpponent,
        _ => GameStart,
    };

    void Handle(Event trigger) => state = Transitions.TryGetValue((state, trigger), out var next)
        ? next
        : throw new RuleException($"There is no transition from {state} by {trigger}.");
}
