using SkiaSharp;

namespace Quellin.Game.Tests;

/// <summary>The cards of a table. The player leads the first trick.</summary>
sealed class CardTable : OfflineGame
{
    public CardTable()
    {
        Cards = Stage.Root.Add(Get<TableCards>());
        Model.StateMachine.AddTransition<Card>(FsmState.PLAY_TURN_ME, FsmEvent.CLIENT_PLAY, FsmState.WAITING_PLAY_RESPONSE,
            card => Model.lastThrownCard = card.model.Index);
        Get<ThrowCardRequestSignal>().Add(request => Sent.Add($"{CardsHelper.GetName(request.cardID)} {request.turnNumber}"));
        Get<ChooseKittyRequestSignal>().Add(request => Sent.Add($"{(request.action == 1 ? "+" : "-")}{CardsHelper.GetName(request.cardID)}"));
        Get<CompleteKittyRequestSignal>().Add(_ => Sent.Add("discard"));
    }

    public TableCards Cards { get; private set; }
    public Hand Hand => Cards.Hand;
    public Pile Pile => Cards.Pile;

    /// <summary>
    /// The requests that the player's hand has sent: "s9 1" for a card in the first trick, "+s9" for one that is discarded.
    /// </summary>
    public List<string> Sent { get; } = [];

    /// <summary>The cards as the player sees them, from left to right.</summary>
    public string Held => string.Join(' ',
        Hand.HandModel.cards.OfType<Card>().OrderBy(card => card.Position.X).Select(card => CardsHelper.GetName(card.model.Index)));

    public static int[] Ids(string cards) =>
        [.. cards.Split(' ').Select(name => Enumerable.Range(1, Deck.DECK_SIZE).First(id => CardsHelper.GetName(id) == name))];

    public Card this[string name] => Cards.Deck.FindCardByIndex(Ids(name)[0])!;

    /// <summary>Starts the player's turn.</summary>
    public CardTable Turn(string hand, string allowed)
    {
        Hand.SetInitialCards(GameType.Quellin, Ids(hand), isKitty: false);
        Model.GameState = FsmState.PLAY_TURN_ME;
        Hand.SetAllowedCards(Ids(allowed));
        Run(0.1);
        return this;
    }

    /// <summary>Moves the player to another table.</summary>
    public void Change()
    {
        Cards.Destroy();
        Cards = Stage.Root.Add(Get<TableCards>());
    }

    /// <summary>A point where the player can touch the card: its left edge, which no neighbour covers.</summary>
    public static SKPoint Edge(Card card) => card.IntoView(new(14, 50));

    public void Tap(string name) => Tap(Edge(this[name]));
}
