using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>The order of the cards. They are identified by their short names: one letter for the suit and one for the rank.</summary>
/// <param name="Trump">The suit's letter, or <see cref="None"/>.</param>
readonly record struct Ranking(char Trump, bool IsLow)
{
    const char None = '-', Joker = 'j';

    /// <summary>From the weakest to the strongest, the jokers last.</summary>
    string Ranks => IsLow ? "KQJT98765432ALB" : "23456789TJQKALB";

    public static Ranking Of(RoundResult sheet) => new("-hsdc"[sheet.trump], (RankRule)sheet.rankRule is RankRule.DOWNTOWN);

    /// <summary>Jokers are trumps. Without a trump suit they have no suit.</summary>
    public char SuitOf(int card) => CardsHelper.GetName(card)[0] is var suit and not Joker ? suit : Trump;

    /// <summary>The rank of a card within its suit. Higher is stronger.</summary>
    public int RankOf(int card) => Ranks.IndexOf(CardsHelper.GetName(card)[1]);

    /// <summary>Whether a card beats the best one that was played before it.</summary>
    public bool Beats(int card, int best) => (SuitOf(card), SuitOf(best)) switch
    {
        (None, _) => false,
        (_, None) => true,
        var (suit, other) when suit == other => RankOf(card) > RankOf(best),
        var (suit, _) => suit == Trump,
    };

    /// <summary>The index of the card that wins the trick.</summary>
    public int Winner(IReadOnlyList<int> trick)
    {
        int best = 0;
        for (int place = 1; place < trick.Count; place++)
            if (Beats(trick[place], trick[best])) best = place;
        return best;
    }

    /// <summary>The cards of a hand that may be played.</summary>
    public int[] Allowed(IReadOnlyCollection<int> hand, IEnumerable<int> trick)
    {
        var ranking = this;
        char led = trick.Select(SuitOf).FirstOrDefault(suit => suit != None, None);
        int[] following = [.. hand.Where(card => led != None && ranking.SuitOf(card) == led)];
        return following.Length > 0 ? following : [.. hand];
    }
}
