using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Shuffles and deals the cards, and moves the kitty. Seats are counted clockwise from the viewer.</summary>
public sealed partial class CardDealController : Node
{
    const int Seats = SeatPlaces.Count;
    const float BetweenCards = 0.1f, Rest = 1;

    readonly Deck deck;
    readonly Hand hand;
    readonly Node[] players;
    readonly IAudioManager audio;
    readonly Heap[] heaps; // one for each of the seats 1 to 3
    readonly ShuffleController shuffle;

    Deal? deal;
    Routine? dealing;

    sealed record Deal(int Dealer, int[] Cards, Action? OnComplete);

    /// <param name="players">The nodes from which and to which each seat's cards move.</param>
    public CardDealController(Deck deck, Hand hand, Node[] players, IAudioManager audio)
    {
        this.deck = deck;
        this.hand = hand;
        this.players = players;
        this.audio = audio;
        shuffle = Add(new ShuffleController(deck, audio));
        heaps = [Add(new Heap(ProfilePosition.LEFT)), Add(new Heap(ProfilePosition.TOP)), Add(new Heap(ProfilePosition.RIGHT))];
        Add(dummyDeck, Place.TopLeft(352, 206));
    }

    /// <param name="cards">The player's new hand. For a spectator only the number of cards counts: they are shown face down.</param>
    /// <param name="onComplete">Runs once: when all cards are dealt, or when the deal is cut short.</param>
    /// <param name="isLate">Checked before each card. If it returns true, the rest is dealt at once.</param>
    public void StartShuffle(int dealerPosition, int[] cards, GameType gameType, Action? onComplete, Func<bool>? isLate = null)
    {
        Reset();
        hand.InitializeHand(gameType);
        deal = new(dealerPosition, cards, onComplete);
        dealing = Run(Play(deal, isLate));
    }

    public void SetGameType(GameType gameType) => hand.HandModel.gameType = gameType;

    /// <summary>Stops the current animation and removes the kitty from the table. The hand stays as it is.</summary>
    public void Reset()
    {
        Stop();
        Complete();
    }

    protected override void OnEnable() => Stage!.Pausing += CutShort;

    protected override void OnDisable() => Stage!.Pausing -= CutShort;

    IEnumerator<Wait> Play(Deal deal, Func<bool>? isLate)
    {
        int count = deal.Cards.Length > 0 ? deal.Cards.Length : hand.HandModel.DefaultHandSize;
        int dealt = count * Seats, all = hand.HandModel.IsPlain ? dealt : dealt + KittySize;
        shuffle.PlaceAt(deal.Dealer);
        yield return shuffle.Run(shuffle.Shuffle());
        for (int i = 0; i < dealt; i++)
        {
            if (isLate?.Invoke() == true)
            {
                CutShort();
                yield break;
            }
            if (i % 2 == 0) audio.PlaySfx("Card deal");
            DealTo((deal.Dealer + 1 + i) % Seats, i / Seats, count);
            shuffle.ShrinkTo((all - i - 1f) / all);
            yield return Wait.For(i % Seats == Seats - 1 ? 2 * BetweenCards : BetweenCards);
        }
        for (int seat = 1; seat < Seats; seat++) heaps[seat - 1].PickUp(players[seat]);
        yield return Wait.For(Rest);
        Finish(deal);
        yield return Wait.For(Rest);
        hand.OnDealingAnimationFinished();
        Complete();
    }

    void DealTo(int seat, int index, int count)
    {
        if (seat > 0)
        {
            heaps[seat - 1].Receive(deck.CreateDummyCard(), shuffle.Top, (index + 0.5f) / count);
            return;
        }
        var card = deal!.Cards.Length > 0 ? deck.FindCardByIndex(deal.Cards[index]) : deck.CreateDummyCard();
        if (card == null) return;
        Add(card);
        card.LieOn(shuffle.Top);
        hand.TakeIn([card], isKitty: false);
    }

    void Finish(Deal deal)
    {
        if (deal.Cards.Length > 0)
        {
            hand.ReorderHand(animate: true);
            hand.SetAllCardsClickable();
        }
        if (!hand.HandModel.IsPlain) CreateDummyKittyCards(deal.Dealer, animate: true);
        shuffle.Active = false;
    }

    // A player who returns in the middle of a deal doesn't have to watch the rest of it.
    void CutShort()
    {
        if (deal == null) return;
        Stop();
        if (deal.Cards.Length > 0) hand.SetInitialCards(hand.HandModel.gameType, deal.Cards, isKitty: false);
        else hand.SetInitialCardsForSpectator(hand.HandModel.gameType, hand.HandModel.DefaultHandSize);
        if (!hand.HandModel.IsPlain) CreateDummyKittyCards(deal.Dealer, animate: false);
        Complete();
    }

    void Stop()
    {
        dealing?.Stop();
        KillMotions();
        shuffle.Active = false;
        foreach (var heap in heaps) heap.Empty();
        EmptyKitty();
    }

    void Complete()
    {
        var ended = deal;
        deal = null;
        ended?.OnComplete?.Invoke();
    }
}
