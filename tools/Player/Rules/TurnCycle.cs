using Quellin.Protocol;
using static Quellin.Player.TurnCycle.State;
using static Quellin.Player.TurnCycle.Event;

namespace Quellin.Player;

/// <summary>Where the game's own table is in the cycle of turns. An event that it can't place would leave its hand locked or open at the wrong time.</summary>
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

    /// <param name="isMine">It is about the player's own seat.</param>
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

    /// <summary>A snapshot names the state outright.</summary>
    public void Reset(ServerGameState game, bool isMine) => state = game switch
    {
        ServerGameState.KITTY when isMine => KittyChooseMe,
        ServerGameState.PLAY => isMine ? PlayTurnMe : PlayTurnOpponent,
        _ => GameStart,
    };

    void Handle(Event what) => state = Transitions.TryGetValue((state, what), out var next)
        ? next
        : throw new Complaint($"The table has no way from {state} by {what}.");
}
