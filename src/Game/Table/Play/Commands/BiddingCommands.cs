/*
 * Carries the bidding between the server and the game model. The response commands put a
 * successful answer into GameModel, and TableCommand then dispatches the signal with the same
 * response, so listeners find the model up to date. The two request commands go the other way and
 * send the player's choice over the network.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class MakeBidResponseCommand(MakeBidResponse response, GameModel game, ServerReturnedBidSignal updated) :
    TableCommand<MakeBidResponse>(response, updated)
{
    protected override void Update(MakeBidResponse response)
    {
        // Leaves just the model as it is. TableCommand still dispatches the signal, so listeners
        // hear of passes and selections too.
        if (response.isConfirmed != 1) return; // a pass, or a bid that is only selected
        // Both start out equal. A later choice of the rank changes currentRankRule alone, so
        // currentBidRankRule keeps the rule that was bid.
        game.currentRankRule = game.currentBidRankRule = (RankRule)response.rankRule;
        game.currentBidWinnerPosition = response.position;
        game.currentHighestBidAmount = response.bidAmount;
    }
}

/// <summary>The bid's winner is asked what his bid leaves open, so the bidding is over.</summary>
public sealed class AskBidWinnerCommand<TResponse, TSignal>(TResponse response, GameModel game, TSignal asked) :
    TableCommand<TResponse>(response, asked) where TResponse : Response where TSignal : Signal<TResponse>
{
    /// <summary>
    /// Nothing in the response is read here, which lets one class serve different questions;
    /// listeners get its content through the signal.
    /// </summary>
    protected override void Update(TResponse response) => game.EnterBid();
}

public sealed class ChooseTrumpResponseCommand(ChooseTrumpResponse response, GameModel game, ChooseTrumpSignal updated) :
    TableCommand<ChooseTrumpResponse>(response, updated)
{
    protected override void Update(ChooseTrumpResponse response) => game.SetTrump(response.trump);
}

public sealed class ChooseRankRuleResponseCommand(ChooseRankRuleResponse response, GameModel game, ChooseRankRuleSignal updated) :
    TableCommand<ChooseRankRuleResponse>(response, updated)
{
    /// <summary>
    /// Replaces the rule set by the winning bid as the one in play, and leaves currentBidRankRule
    /// alone.
    /// </summary>
    protected override void Update(ChooseRankRuleResponse response) => game.currentRankRule = (RankRule)response.rankRule;
}

public sealed class ChooseTrumpAndRankRuleResponseCommand(ChooseTrumpAndRankRuleResponse response, GameModel game,
    ChooseTrumpAndRankRuleSignal updated) : TableCommand<ChooseTrumpAndRankRuleResponse>(response, updated)
{
    protected override void Update(ChooseTrumpAndRankRuleResponse response)
    {
        game.SetTrump(response.trump);
        game.currentRankRule = (RankRule)response.rankRule;
    }
}

public sealed class ChooseRankRuleRequestCommand(int rankRule, INetworkService network) : Command
{
    public override void Execute() => network.Send(new ChooseRankRuleRequest(rankRule));
}

public sealed class ChooseTrumpAndRankRuleRequestCommand(int trump, RankRule rankRule, INetworkService network) : Command
{
    /// <summary>
    /// The message takes the rank rule before the trump, the reverse of this command's parameters.
    /// </summary>
    public override void Execute() => network.Send(new ChooseTrumpAndRankRuleRequest((int)rankRule, trump));
}
