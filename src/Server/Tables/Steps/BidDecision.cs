/*
 * Takes one seat's bid or pass in the auction that Round.Play runs. A request, a timeout and the
 * computer's choice all end in Choose, which swaps a choice that IsAllowed rejects for Usual and
 * then calls Take. The highest bid, bidder and rule that Take leaves in the round decide when
 * bidding stops and which RankingDecision follows.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>A bid, or null for a pass.</summary>
sealed class BidDecision(Round round, Auction auction, int seat) : Decision<Bid?>(round, seat)
{
    /// <summary>The dealer has to bid when all others have passed, because somebody has to play.</summary>
    bool IsForced => Seat == Round.Dealer && Round.Highest is null;

    public override double Pause => 0.5;
    public override ServerGameState State => ServerGameState.MAKE_BID;

    protected override Bid? Usual => IsForced ? auction.Forced : null;
    protected override Bid? Best => Strategy.Bid(Hand, Round.Mode, auction, Round.Highest) ?? Usual;

    public override Response Ask(int listener, int seconds) => new NextBidderResponse { bidSeconds = seconds, position = Seat };

    public override Response Tell(int seat) => Choice is { } bid
        ? new MakeBidResponse { isConfirmed = 1, rankRule = (int)bid.Rule, bidAmount = bid.Amount, position = Seat }
        : new MakeBidResponse { position = Seat };

    public override bool Answer(Request request) => request switch
    {
        MakeBidRequest { isConfirmed: 1 } bid => Choose(new Bid(bid.bidAmount, (RankRule)bid.rankRule)),
        MakeBidRequest { isConfirmed: 0 } => Choose(null),
        _ => false,
    };

    /// <summary>
    /// A pass from a forced dealer is rejected and so becomes the auction's forced bid.
    /// </summary>
    protected override bool IsAllowed(Bid? bid) => bid is { } own ? auction.Allows(own, Round.Highest) : !IsForced;

    protected override void Take(Bid? bid)
    {
        Round.Bids.Add((Seat, bid));
        // A pass is only listed; the standing bid and its owner stay.
        if (bid is not { } highest) return;
        Round.Highest = highest;
        Round.Bidder = Seat;
        Round.Rule = highest.Rule;
    }
}
