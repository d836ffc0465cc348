using Quellin.Protocol;

namespace Quellin.Server;

readonly record struct Bid(int Amount, RankRule Rule);

/// <summary>Which bids there are. The higher amount beats the lower one, and at the same amount the later rule.</summary>
sealed record Auction(int Lowest, int Highest, params RankRule[] Rules)
{
    /// <summary>What the dealer plays when nobody has bid.</summary>
    public Bid Forced => new(Lowest, Rules[0]);

    /// <summary>Nothing beats it.</summary>
    public Bid Top => new(Highest, Rules[^1]);

    public bool Allows(Bid bid, Bid? highest) =>
        bid.Amount >= Lowest && bid.Amount <= Highest && Rules.Contains(bid.Rule) && (highest is not { } other || Order(bid) > Order(other));

    int Order(Bid bid) => bid.Amount * Rules.Length + Array.IndexOf(Rules, bid.Rule);
}
