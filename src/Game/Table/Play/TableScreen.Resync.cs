/*
 * Redraws the table from a complete server snapshot, for when single events can't be replayed.
 * InitializeViewOnGameDataUpdate wipes the screen through Clean and puts back the hand, header and
 * dealer token; a handler for the current state, or UpdateGame, then adds the bids, question,
 * timer or cards on the ground. The handlers must come second, because Clean would erase what they
 * draw and the kitty handler looks up cards in the restored hand. Positions are the server's and
 * go through View before they reach the seats.
 */
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Rebuilds the table from the server's state.</summary>
public abstract partial class TableScreen
{
    /// <param name="hiddenCards">The number of cards that a spectator sees face down.</param>
    public void InitializeViewOnGameDataUpdate(GameDataUpdate data, int hiddenCards)
    {
        parts.Loading.ForceHideCanvas();
        Clean();
        deal.SetGameType(game.GetGameType());
        // A plain game has no kitty. In other games the dummy cards lie at the dealer while the
        // game is being prepared or once dealing has finished.
        bool hasKitty = !game.IsPlain && (data.IsGamePrepareState || data.HasCardDealingFinished);
        if (hasKitty) deal.CreateDummyKittyCards(View(game.dealerPosition), animate: false);
        bool isKittyInHand = data.GetServerGameState == ServerGameState.KITTY;
        if (game.IsUserPlayer()) hand.SetInitialCards(game.GetGameType(), data.hand ?? [], isKittyInHand);
        else hand.SetInitialCardsForSpectator(game.GetGameType(), hiddenCards);
        header.CardsPanel.SetRemainingCards(data.RemainingCards);
        header.UpdateHeaderWithNewGameData(data);
        parts.DealerToken.ActivateToken(View(game.dealerPosition));
        seats.SetAllProfileWingsSpreadable(true);
    }

    /// <summary>Closes questions and stops timers that belong to an earlier state of the game.</summary>
    public void StopWaiting()
    {
        // Drops the continuation that AskForKitty may have stored for the old question.
        onAnswered = null;
        HideChoices();
        // Also returns the hand from the KITTY to the GAME state.
        HideKittyPanel();
        StopWaitingForAll();
    }

    /// <summary>Resets the table to its state before the first deal.</summary>
    public void Clean()
    {
        EndRound();
        CloseResults();
        ForgetTrump();
        header.ResetScores();
        header.CardsPanel.Reset();
        seats.HideAllBidTooltips();
        seats.SetAllProfileWingsAnimation(false);
        ForEachSeat(ResetSeat);
    }

    /// <summary>
    /// With isMyTurn false, no cards are marked as allowed.
    /// </summary>
    public void HandleGameDataUpdateGamePrepareState(GameDataUpdate data) => UpdateGame(data, isMyTurn: false);

    public void HandleGameDataUpdateMakeBidState(int serverPosition, int time, PlayerBid[]? playerBids)
    {
        WaitFor(serverPosition, time);
        // Bidding starts at the seat after the dealer and wraps around: with dealer 2 the order is
        // 3, 0, 1, 2.
        int first = (game.dealerPosition + 1) % 4;
        int count = Utils.GetBidderCountFromGameDataUpdateResponse(serverPosition, first);
        for (int i = 0; i < count; i++)
        {
            int bidder = (first + i) % 4;
            // A seat without an entry gets no tooltip, and a null list shows none.
            foreach (var bid in (playerBids ?? []).Where(bid => bid.Position == bidder))
                seats.ShowBidTooltip(View(bidder), bid.BidAmount, (RankRule)bid.RankRule, bid.IsConfirmed);
        }
        ShowTask(serverPosition, $"Make your bid {NameOf(serverPosition)}");
        // The null callback means that no queued step waits for the answer, unlike in the normal
        // course of a game.
        if (IsForPlayer(serverPosition)) AskForBid(time, 0, null);
    }

    public void HandleGameDataUpdateChooseTrumpState(int serverPosition, int time)
    {
        WaitFor(serverPosition, time);
        ShowBid();
        seats.ShowChoosingTrumpTooltip(View(serverPosition));
        if (IsForPlayer(serverPosition)) AskForTrump(time, null);
        ShowTask(serverPosition, "Choosing trump...");
    }

    public void HandleGameDataUpdateChooseRankRuleState(int serverPosition, int time)
    {
        WaitFor(serverPosition, time);
        ShowBid();
        seats.ShowChoosingRankTooltip(View(serverPosition));
        if (IsForPlayer(serverPosition)) AskForRankRule(time, null);
        ShowTask(serverPosition, "Choosing rank...");
    }

    public void HandleGameDataUpdateChooseTrumpRankRuleState(int serverPosition, int time)
    {
        WaitFor(serverPosition, time);
        ShowBid();
        if (IsForPlayer(serverPosition)) AskForTrumpAndRankRule(time, null);
        else seats.ShowChoosingRankTooltip(View(serverPosition));
    }

    /// <param name="discarded">Ids of the cards that the player has discarded already.</param>
    public void HandleGameDataUpdateKittyState(int serverPosition, int time, int[]? discarded)
    {
        if (IsForPlayer(serverPosition))
        {
            WaitFor(serverPosition, time);
            deal.Reset(); // the kitty is in his hand
            ShowKittyPanel(time, null);
            // Repeats the earlier selection as clicks, which needs the KITTY state set by
            // ShowKittyPanel. Ids not found in the hand are skipped.
            foreach (int id in discarded ?? [])
                if (hand.FindCardByID(id) is { } card) hand.HandleCardClickKitty(card);
        }
        else ShowOthersKitty(serverPosition, time);
        ShowBid();
        ShowTrump();
    }

    public void UpdateGame(GameDataUpdate data, bool isMyTurn)
    {
        if (!game.IsPlain) ShowBid();
        // Turn number 0 starts no timer for anyone.
        if (data.turnNumber != 0) Step(() => WaitFor(data.currentPlayerPosition, data.remainingTime));
        foreach (var row in game.currentRoundResult?.roundScorePlayer ?? []) seats.ActivateTurnWin(View(row.position), row.trickNumber);
        bool mayPlay = isMyTurn && game.IsUserPlayer() && data.turnNumber != 0;
        // A null or empty list leaves the hand's allowed cards as they are.
        if (mayPlay && data.possibleCards is { Length: > 0 } allowed) hand.SetAllowedCards(allowed);
        // Cards are in playing order: with first player 3, two cards belong to seats 3 and 0. For
        // null the comparison is false, so the loop doesn't run.
        for (int i = 0; i < data.cardsOnGround?.Length; i++) SetGroundCard(data.cardsOnGround[i], (data.firstPlayerPosition + i) % 4);
        // While a game that isn't plain is being prepared, the trump stays hidden.
        if (game.IsPlain || !data.IsGamePrepareState) ShowTrump();
    }

    void SetGroundCard(int cardId, int position)
    {
        if (deck.FindCardByIndex(cardId) is { } card) pile.ThrowCardToPile(card, View(position), animate: false, null);
        // Recorded even if the deck doesn't find the card. SetLast4Card converts the position
        // itself, so it gets the server's.
        SetLast4Card(position, cardId);
    }
}
