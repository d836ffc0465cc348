namespace Quellin.Player;

/// <summary>Checks the tricks of a round after its end. Only then all hands are known.</summary>
sealed class Review
{
    readonly List<(int First, int[] Cards)> tricks = [];

    public int Tricks => tricks.Count;

    public void Add(int first, int[] cards) => tricks.Add((first, cards));

    /// <summary>Whether the leading seat wins all remaining tricks, whatever the others play.</summary>
    public static bool TakesAll(Ranking ranking, int leader, IReadOnlyList<int>[] hands) =>
        hands[leader].All(card => !hands.Any(hand => hand != hands[leader] && hand.Any(other => ranking.Beats(other, card))));

    /// <param name="left">The cards that each seat still held at the end.</param>
    /// <param name="mayEndEarly">Rounds must end as soon as the remaining tricks are certain.</param>
    public void Check(Ranking ranking, List<int>[] left, bool mayEndEarly)
    {
        for (int number = tricks.Count - 1; number >= 0; number--)
        {
            var (first, cards) = tricks[number];
            for (int place = 0; place < cards.Length; place++)
            {
                var hand = left[(first + place) % 4];
                hand.Add(cards[place]);
                RuleException.Require(ranking.Allowed(hand, cards[..place]).Contains(cards[place]));
            }
            RuleException.Require(!mayEndEarly || number == 0 || left[first].Count < 2 || !TakesAll(ranking, first, left));
        }
    }
}
