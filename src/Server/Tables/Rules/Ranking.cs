using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// The order of the cards in a round. Cards are numbered from the two of diamonds to the ace of spades, followed by the jokers.
/// </summary>
readonly record struct Ranking(Suits Trump, bool IsLow = false)
{
    const int SuitSize = 13, Ace = 13, AboveSuits = 20;

    static readonly Ranking[] Up = [new(Suits.HEART), new(Suits.SPADE), new(Suits.DIAMOND), new(Suits.CLUB)];
    static readonly Ranking[] Down = Array.ConvertAll(Up, ranking => ranking with { IsLow = true });
    static readonly Ranking[] Both = [.. Up, .. Down];
    static readonly Ranking[] Trumpless = [new(Suits.NONE), new(Suits.NONE, IsLow: true)];

    /// <summary>The trump's number in messages.</summary>
    public int TrumpCode => Trump is Suits.NONE ? 0 : Trumps.ConvertTrumpToInteger(Trump);

    /// <summary>The choices that a bid leaves to its owner.</summary>
    public static Ranking[] Under(RankRule rule) => rule switch
    {
        RankRule.UPTOWN => Up,
        RankRule.DOWNTOWN => Down,
        RankRule.TRUMP_SOLO => Both,
        RankRule.NOTRUMP => Trumpless,
        RankRule.NOT_SELECTED => [],
    };

    /// <summary>Jokers are trumps. Without trumps they belong to no suit and can't win.</summary>
    public Suits SuitOf(int card) => (Suits)((card - 1) / SuitSize) is var suit and not Suits.JOKER ? suit : Trump;

    public int Worth(int card) => SuitOf(card) switch
    {
        Suits.NONE => 0,
        var suit => suit == Trump ? AboveSuits + Height(card) : Height(card),
    };

    /// <summary>The place of a card in its suit: 13 for the ace, which is high in either direction, and above it the jokers.</summary>
    public int Height(int card)
    {
        int rank = (card - 1) % SuitSize + 1;
        return (Suits)((card - 1) / SuitSize) is Suits.JOKER ? Ace + rank : IsLow && rank < Ace ? Ace - rank : rank;
    }

    public IEnumerable<int> Allowed(IReadOnlyCollection<int> hand, IEnumerable<int> trick)
    {
        var (ranking, led) = (this, Led(trick));
        return led is not Suits.NONE && hand.Any(Follows) ? hand.Where(Follows) : hand;
        bool Follows(int card) => ranking.SuitOf(card) == led;
    }

    /// <summary>The card that takes the trick.</summary>
    public int Best(IEnumerable<int> trick)
    {
        var (ranking, led) = (this, Led(trick));
        return trick.MaxBy(card => ranking.SuitOf(card) is var suit && (suit == led || suit == ranking.Trump) ? ranking.Worth(card) : 0);
    }

    /// <summary>
    /// The suit that must be followed. A joker that can't win doesn't count; then it is the suit of the first other card.
    /// </summary>
    public Suits Led(IEnumerable<int> trick) => trick.Select(SuitOf).FirstOrDefault(suit => suit is not Suits.NONE, Suits.NONE);
}
