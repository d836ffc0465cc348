/*
 * Drives a game through its steps with timers and players' requests. GoOn fetches the next step. A
 * decision stays open until a player answers it or the clock chooses, and then End announces it
 * like any other step. After the step's pause GoOn runs again, until no steps are left or a test
 * has named a winner. The pending timer is held in table.Clock.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Runs a game at a table: asks players for decisions, sends each step, and waits until the clients have shown it.</summary>
sealed class Match(Table table, Loop loop, Game game)
{
    readonly IEnumerator<Step> steps = game.Play().GetEnumerator();

    /// <summary>
    /// The decision that players are waiting for. Null during the pause after a step.
    /// </summary>
    Decision? open;
    /// <summary>
    /// The full time for the open decision, kept so that HandOver can start it again.
    /// </summary>
    int seconds;
    /// <summary>
    /// When the shown time runs out, by the loop's uptime. Grace is not included.
    /// </summary>
    TimeSpan end;
    /// <summary>
    /// Table.Watching means that no swap is wanted.
    /// </summary>
    int swapping = Table.Watching;
    int? winner;

    public Game Game => game;
    public Step Step => steps.Current;

    /// <summary>The state for a snapshot. Null in a pause, when none can be taken.</summary>
    ServerGameState? State => open?.State ?? (steps.Current is Deal ? ServerGameState.GAME_PREPARE : null);

    public void GoOn()
    {
        // Checked before MoveNext, so the trick has been announced and its pause is over when the
        // game is awarded.
        if (winner is { } seat && steps.Current is TrickTaken)
        {
            game.Award(seat);
            table.EndGame(game);
        }
        else if (!steps.MoveNext()) table.EndGame(game);
        else if (steps.Current is Decision decision) Ask(decision);
        else Tell(steps.Current);
    }

    public void Handle(Occupant occupant, Request request)
    {
        // In a pause open is null and equals no seat, so early, late and foreign requests are
        // dropped.
        if (open?.Seat == occupant.Seat) Answer(open, occupant, request);
    }

    /// <summary>Sends a snapshot of the game, now or as soon as one can be taken.</summary>
    public void Show(Occupant occupant)
    {
        // While this is set, Tell tries a snapshot instead of the step's message, because single
        // steps make no sense to a client without the state before them.
        occupant.IsBehind = State is null;
        if (Look(occupant) is { } game) occupant.Send(new GameDataUpdateResponse { gameData = game });
    }

    /// <returns>Null in a pause, when no snapshot can be taken.</returns>
    public GameDataUpdate? Look(Occupant occupant) => State is { } state ? Snapshot(occupant, state) : null;

    /// <summary>The cards that nobody has played yet, for players who have bought that view. Empty between two rounds.</summary>
    public int[] CardsLeft(Occupant occupant)
    {
        bool maySee = occupant.Account.OwnedItems.SecondsLeft(CashItem.MainPlan, loop.Now) > 0;
        return maySee && steps.Current is not RoundEnd ? game.Round.StillOut(occupant.Seat) : [];
    }

    /// <summary>Another player has taken the seat: an open decision there begins again.</summary>
    public void HandOver(Occupant occupant)
    {
        // The new occupant gets the full time, not the rest of it.
        if (open?.Seat == occupant.Seat) StartClock(open, occupant);
    }

    /// <summary>For tests: another card than the player's next one is played.</summary>
    public void ReplaceNextCard(int seat) => swapping = seat;

    /// <summary>For tests: the game ends after the next trick.</summary>
    public void Finish(int winner) => this.winner = winner;

    void Ask(Decision decision)
    {
        // The decision and its clock must be set before Tell, because a snapshot for an occupant
        // who is behind reads both.
        open = decision;
        seconds = loop.Allowed(decision.Seconds(table.Terms.IsFast));
        StartClock(decision, table.At(decision.Seat)!);
        Tell(seat => decision.Ask(seat, seconds));
    }

    void StartClock(Decision decision, Occupant occupant)
    {
        end = loop.Uptime + TimeSpan.FromSeconds(seconds);
        double thinking = occupant.Person is null ? ThinkingOver(decision) : 0;
        // A passive seat is played by the computer, at once if a person holds it. With limits, the
        // time runs out only after the grace: with 10 seconds and a grace of 2, the client shows 0
        // for the last 2. Without limits there is no timer, and the decision waits for an answer.
        table.Clock = occupant.IsPassive ? loop.After(thinking, () => Choose(decision.LetComputerChoose))
            : table.HasLimits ? loop.Limit(seconds + decision.Grace, () =>
            {
                occupant.Miss();
                Choose(decision.RunOut);
            })
            : null;
    }

    double ThinkingOver(Decision decision) => Math.Max(decision.Thinking(table.Random), loop.Thinking);

    void Answer(Decision decision, Occupant occupant, Request request)
    {
        switch (request)
        {
            // A bid that isn't confirmed yet is only shown to the others. The decision stays open
            // and its clock runs on.
            case MakeBidRequest { isConfirmed: -1 } bid when decision is BidDecision:
                table.TellOthers(occupant,
                    new MakeBidResponse { isConfirmed = -1, rankRule = bid.rankRule, bidAmount = bid.bidAmount, position = occupant.Seat });
                break;
            case ChooseKittyRequest pick when decision is KittyDecision kitty:
                // Confirmed to the player only if the pick was accepted. Picks don't end the
                // decision.
                if (kitty.Pick(pick.cardID, pick.action == 1))
                    occupant.Send(new ChooseKittyResponse { cardID = pick.cardID, action = pick.action });
                break;
            case ThrowCardRequest card when decision is CardDecision { Allowed.Length: > 1 } turn && swapping == occupant.Seat:
                // Cleared first, because the call below comes back to this switch and would swap
                // again. With a single allowed card the swap waits for a later turn.
                swapping = Table.Watching;
                Answer(decision, occupant, new ThrowCardRequest(turn.Allowed.First(other => other != card.cardID), card.turnNumber));
                break;
            // An answer that the decision rejects changes nothing here, and the player may try
            // again until the clock runs out.
            case var _ when decision.Answer(request):
                occupant.Decide();
                End(decision);
                break;
        }
    }

    void Choose(Action choice)
    {
        choice();
        End(open!);
    }

    void End(Decision decision)
    {
        // Cleared before Tell, so that nobody gets a snapshot that still asks for this decision.
        open = null;
        Tell(decision);
    }

    void Tell(Step step)
    {
        Tell(step.Tell);
        if (step is RoundEnd) table.Rest(step.Pause, GoOn);
        else table.Clock = loop.After(step.Pause, GoOn);
    }

    void Tell(Func<int, Response> message)
    {
        // In a pause Show sends nothing and the occupant stays behind. He misses these steps and
        // catches up at the next decision or deal.
        foreach (var occupant in table.Occupants)
            if (occupant.IsBehind) Show(occupant);
            else occupant.Send(message(occupant.Seat));
    }

    /// <summary>
    /// Made for one occupant: the hand, the allowed cards and the bidder's discarded cards go only
    /// to the seat they belong to. Remaining time is rounded up, so 4.2 seconds are sent as 5, and
    /// it is never negative during the grace. Without limits the full time is sent. With no
    /// decision open, the leader counts as the current player.
    /// </summary>
    GameDataUpdate Snapshot(Occupant occupant, ServerGameState state)
    {
        var round = game.Round;
        return new()
        {
            hand = occupant.IsWatching ? [] : [.. round.Hands[occupant.Seat]],
            roundResultHistory = game.History,
            currentRoundResult = game.Sheet(),
            dealerPosition = round.Dealer,
            firstPlayerPosition = round.Leader,
            cardsOnGround = [.. round.Trick],
            currentPlayerPosition = open?.Seat ?? round.Leader,
            roundNumber = round.Number,
            turnNumber = round.TrickNumber,
            gifts = table.Gifts,
            gameState = (int)state,
            remainingTime = open is null ? 0 : table.HasLimits ? Math.Max(0, (int)Math.Ceiling((end - loop.Uptime).TotalSeconds)) : seconds,
            possibleCards = open is CardDecision turn && turn.Seat == occupant.Seat ? turn.Allowed : [],
            discardedKittyCards = round.Bidder == occupant.Seat ? [.. round.Away] : [],
            playerBids =
            [
                .. round.Bids.Select(bid => new PlayerBid
                {
                    IsConfirmed = bid.Bid is null ? 0 : 1, RankRule = (int)(bid.Bid?.Rule ?? 0), BidAmount = bid.Bid?.Amount ?? 0, Position = bid.Seat
                })
            ],
            isActive = occupant.IsPassive ? 0 : 1,
            RemainingCards = CardsLeft(occupant),
            GameId = game.Id,
        };
    }
}
