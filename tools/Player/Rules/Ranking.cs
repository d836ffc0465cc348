using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>Which card beats which. Cards go by their short names: a letter for the suit, one for the rank.</summary>
/// <param name="Trump">The suit's letter, or <see cref="None"/>.</param>
readonly record struct Ranking(char Trump, bool IsLow)
{
    const char None = '-', Joker = 'j';

    /// <summary>From the weakest to the strongest, the jokers last.</summary>
    string Ranks => IsLow ? "KQJT98765432ALB" : "23456789TJQKALB";

    public static Ranking Of(RoundResult sheet) => new("-hsdc"[sheet.trump], (RankRule)sheet.rankRule is RankRule.DOWNTOWN);

    /// <summary>Jokers are trumps. Without trumps they are of no suit.</summary>
    public char SuitOf(int card) => CardsHelper.GetName(card)[0] is var suit and not Joker ? suit : Trump;

    /// <summary>The place of a card in its suit.</summary>
    public int RankOf(int card) => Ranks.IndexOf(CardsHelper.GetName(card)[1]);

    /// <summary>Whether a card takes a trick from the best one before it.</summary>
    public bool Beats(int card, int best) => (SuitOf(card), SuitOf(best)) switch
    {
        (None, _) => false,
        (_, None) => true,
        var (suit, other) when suit == other => RankOf(card) > RankOf(best),
        var (suit, _) => suit == Trump,
    };

    /// <summary>The place in the trick of the card that takes it.</summary>
    public int Winner(IReadOnlyList<int> trick)
    {
        int best = 0;
        for (int place = 1; place < trick.Count; place++)
            if (Beats(trick[place], trick[best])) best = place;
        return best;
    }

    /// <summary>The cards of a hand that may be played next.</summary>
    public int[] Allowed(IReadOnlyCollection<int> hand, IEnumerable<int> trick)
    {
        var ranking = this;
        char led = trick.Select(SuitOf).FirstOrDefault(suit => suit != None, None);
        int[] following = [.. hand.Where(card => led != None && ranking.SuitOf(card) == led)];
        return following.Length > 0 ? following : [.. hand];
    }
}
