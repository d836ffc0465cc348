using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>One deal: the bids, the kitty and the tricks.</summary>
sealed class Round
{
    const int TrumplessTurn = 5;

    public Round(Mode mode, int number, int dealer, Random random)
    {
        Mode = mode;
        Number = number;
        Dealer = dealer;
        Leader = (dealer + 1) % Table.Seats;
        if (mode.Auction is null) Ranking = new(Trumps.ConvertIntegerToTrump(number % TrumplessTurn));
        var (cards, size) = mode.Auction is null ? (52, 13) : (54, 12);
        int[] deck = Enumerable.Range(1, cards).ToArray();
        Unplayed = [.. deck];
        random.Shuffle(deck);
        Hands = [.. deck.Chunk(size).Take(Table.Seats).Select(hand => hand.ToList())];
        Kitty = deck[(Table.Seats * size)..];
    }

    public Mode Mode { get; }
    public int Number { get; }
    public int Dealer { get; }
    public List<int>[] Hands { get; }
    public int[] Kitty { get; }

    /// <summary>In ascending order, so that nothing shows who holds what.</summary>
    public List<int> Unplayed { get; }

    /// <summary>The bids in their order, with null for a pass.</summary>
    public List<(int Seat, Bid? Bid)> Bids { get; } = [];
    public Bid? Highest { get; set; }
    public int Bidder { get; set; } = -1;

    /// <summary>The rule of the round. At first it is that of the bid, which may leave something open.</summary>
    public RankRule Rule { get; set; } = RankRule.NOT_SELECTED;
    public Ranking Ranking { get; set; } = new(Suits.NONE);

    /// <summary>The cards that the bidder discards for the kitty.</summary>
    public List<int> Away { get; } = [];

    /// <summary>The seat that leads the current trick.</summary>
    public int Leader { get; private set; }
    public List<int> Trick { get; } = [];
    public int TrickNumber { get; private set; }
    public int[] Books { get; } = new int[Table.Seats];

    /// <summary>Suits that a seat couldn't follow, which everybody has seen.</summary>
    public HashSet<Suits>[] Voids { get; } = [[], [], [], []];

    public int BooksOf(int side) => Books.Where((_, seat) => seat % Mode.Sides == side).Sum();

    /// <summary>The cards that a seat can't know: those in other hands, and those that somebody else has discarded.</summary>
    public IEnumerable<int> Unseen(int seat) =>
        Hands.Where(hand => hand != Hands[seat]).SelectMany(hand => hand).Concat(seat == Bidder ? [] : Away);

    public void Throw(int seat, int card)
    {
        Hands[seat].Remove(card);
        Unplayed.Remove(card);
        Trick.Add(card);
        var led = Ranking.Led(Trick);
        if (Ranking.SuitOf(card) != led) Voids[seat].Add(led);
    }

    /// <summary>The cards that nobody has played yet, without those that the seat itself has discarded.</summary>
    public int[] StillOut(int seat)
    {
        var away = seat == Bidder ? Away.Where(card => !Hands[seat].Contains(card)) : [];
        return [.. Unplayed.Except(away)];
    }

    public IEnumerable<Step> Play()
    {
        if (Mode.Auction is { } auction)
        {
            for (int bids = 1; bids <= Table.Seats && Highest != auction.Top; bids++)
                yield return new BidDecision(this, auction, (Dealer + bids) % Table.Seats);
            yield return RankingDecision.After(this);
            yield return new KittyDecision(this);
            Leader = Bidder;
        }
        EarlyEnd? end = null;
        while (end is null && Hands[Leader].Count > 0)
        {
            Trick.Clear();
            TrickNumber++;
            for (int cards = 0; cards < Table.Seats; cards++) yield return new CardDecision(this, (Leader + cards) % Table.Seats);
            Leader = (Leader + Trick.IndexOf(Ranking.Best(Trick))) % Table.Seats;
            Books[Leader]++;
            yield return new TrickTaken(Leader);
            end = EarlyEnd.Of(this);
        }
        if (end is not null) yield return end;
    }
}
