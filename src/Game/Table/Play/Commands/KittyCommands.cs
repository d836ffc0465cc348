/*
 * Keeps the kitty's cards when its owner starts to exchange them, and works out from them later
 * what was discarded.
 */
using Quellin.Protocol;

namespace Quellin.Game;

public sealed class ChooseKittyTimerResponseCommand(ChooseKittyTimerResponse response, GameModel game, ChooseKittyTimerSignal updated) :
    TableCommand<ChooseKittyTimerResponse>(response, updated)
{
    protected override void Update(ChooseKittyTimerResponse response)
    {
        game.initialKittyCards = response.kittyCards;
        game.EnterBid();
    }
}

/// <summary>In games with partners the kitty counts as the first trick of its owner.</summary>
public sealed class CompleteKittyResponseCommand(CompleteKittyResponse response, GameModel game, CompleteKittySignal updated) :
    TableCommand<CompleteKittyResponse>(response, updated)
{
    protected override void Update(CompleteKittyResponse response)
    {
        // Discarded is whatever was dealt or in the kitty but isn't in the new hand. With A B C
        // dealt, D E in the kitty and A D E kept, that gives B and C. Without a new hand nothing
        // is recorded.
        if (response.playerHand is { Length: > 0 } hand)
            game.DiscardedKittyCards.AddRange((game.initialHand ?? []).Union(game.initialKittyCards ?? []).Except(hand));
        if (!game.isSolo) game.AddTrick(response.position);
    }
}
