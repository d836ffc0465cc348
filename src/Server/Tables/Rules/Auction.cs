using Quellin.Protocol;

namespace Quellin.Server;

readonly record struct Bid(int Amount, RankRule Rule);

/// <summary>The possible bids. A higher amount beats a lower one; at the same amount, a later rule beats an earlier one.</summary>
sealed record Auction(int Lowest, int Highest, params RankRule[] Rules)
{
    /// <summary>The bid that the dealer must play when nobody has bid.</summary>
    public Bid Forced => new(Lowest, Rules[0]);

    /// <summary>The highest bid, which nobody can beat.</summary>
    public Bid Top => new(Highest, Rules[^1]);

    public bool Allows(Bid bid, Bid? highest) =>
        bid.Amount >= Lowest && bid.Amount <= Highest && Rules.Contains(bid.Rule) && (highest is not { } other || Order(bid) > Order(other));

    int Order(Bid bid) => bid.Amount * Rules.Length + Array.IndexOf(Rules, bid.Rule);
}
