namespace Quellin.Player;

/// <summary>A round's tricks. When it is over everybody's cards are known, and what nobody could see before can be judged.</summary>
sealed class Review
{
    readonly List<(int First, int[] Cards)> tricks = [];

    public int Tricks => tricks.Count;

    public void Add(int first, int[] cards) => tricks.Add((first, cards));

    /// <summary>Whether the seat that leads wins with every card, whatever the others play.</summary>
    public static bool TakesAll(Ranking ranking, int leader, IReadOnlyList<int>[] hands) =>
        hands[leader].All(card => !hands.Any(hand => hand != hands[leader] && hand.Any(other => ranking.Beats(other, card))));

    /// <param name="left">What each seat had left at the end.</param>
    /// <param name="mayEndEarly">Rounds whose remaining tricks are certain must not be played to their end.</param>
    public void Check(Ranking ranking, List<int>[] left, bool mayEndEarly)
    {
        for (int number = tricks.Count - 1; number >= 0; number--)
        {
            var (first, cards) = tricks[number];
            for (int place = 0; place < cards.Length; place++)
            {
                var hand = left[(first + place) % 4];
                hand.Add(cards[place]);
                Complaint.Unless(ranking.Allowed(hand, cards[..place]).Contains(cards[place]));
            }
            Complaint.Unless(!mayEndEarly || number == 0 || left[first].Count < 2 || !TakesAll(ranking, first, left));
        }
    }
}
