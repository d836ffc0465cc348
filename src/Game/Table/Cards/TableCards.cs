using Quellin.Engine;

namespace Quellin.Game;

/// <summary>All cards of a table, seen by one camera. Lies above the seats.</summary>
public sealed class TableCards : Node
{
    public TableCards(GameModel gameModel, HandModel handModel)
    {
        CameraDistance = 1600;
        Place = Place.All();
        Deck = Add(new Deck());
        Pile = new(Deck);
        KittyPanel = Add(new KittyPanel());
        Hand = Add(new Hand(handModel, Deck, Pile) { KittyPanel = KittyPanel }, Place.All());
        Add(Pile, Place.All());
        CardDealController = Add(new CardDealController(gameModel, Deck, Hand), Place.All());
    }

    public Deck Deck { get; }
    public Hand Hand { get; }
    public Pile Pile { get; }
    public KittyPanel KittyPanel { get; }
    public CardDealController CardDealController { get; }
}
