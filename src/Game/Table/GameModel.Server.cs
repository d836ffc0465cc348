/*
 * Fills the model from a joined table or from a snapshot of a running game, then follows the round
 * from deal to result, and the guests who come and go. The current score sheet is normally also an
 * entry of the history, so a change to it shows in both. Load the table before the game data,
 * because loading a table sets the round to 0 and starts a new history.
 */
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// Applies the server's messages to the model as soon as they arrive, even while the screen still shows an earlier state.
/// </summary>
public sealed partial class GameModel
{
    public void Load(JoinTableResponse table, string? ownUid)
    {
        // Compared before the id is overwritten: loading the same table again keeps the chat, the
        // hand and the watched seat.
        if (table.tableID != tableId) ForgetTable();
        tableId = table.tableID;
        // Gives four entries even if the list is short or missing, so a seat number stays a valid
        // index. Empty users become null, but bots stay.
        players = [.. Enumerable.Range(0, Seats).Select(seat => table.players?.ElementAtOrDefault(seat))
            .Select(player => IsSomebody(player) ? player : null)];
        spectators = table.spectators ?? [];
        foreach (var watcher in spectators) watcher.IsSpectator = true;
        // Searches the players set above, and stores -1 if the player has no seat.
        MyPosition = GetPositionOfPlayer(ownUid);
        ChooseWatchedSeat();
        isTablePrivate = table.isPrivate;
        isTableMuted = table.isMute;
        isTableFastPlay = table.isFastPlay;
        isSolo = table.IsSolo;
        RoomId = table.roomID;
        round = 0; // a running game sends its round later
        betAmount = table.betAmount;
        punishmentAmount = table.punishmentAmount;
        gifts = table.gifts;
        giftBuyers = table.giftBuyers;
        minGameLimit = table.minGameLimit;
        maxGameLimit = table.maxGameLimit;
        currentRoundResult = RoundResult.GetBlankTemplate(null);
        roundResultHistory = [currentRoundResult];
    }

    // The player may change to another table without leaving the screen.
    void ForgetTable()
    {
        RoundReset();
        ForgetChat();
        watchedSeat = -1;
        initialHand = initialKittyCards = null;
        isGameInProgress = playedGame = false;
        ResetLastPlayedCards();
    }

    public void Load(GameDataUpdate data)
    {
        var sheet = data.currentRoundResult ?? RoundResult.GetBlankTemplate(null);
        initialHand = data.hand;
        initialKittyCards = null;
        gameId = data.GameId;
        round = data.roundNumber;
        dealerPosition = data.dealerPosition;
        turnID = Math.Max(1, data.turnNumber);
        currentBidWinnerPosition = sheet.bidOwnerPosition;
        currentHighestBidAmount = sheet.bidAmount;
        currentRankRule = (RankRule)sheet.rankRule;
        // The sheet holds the rule as it is now, which the winner may have changed after bidding.
        // His last confirmed bid still tells the original one; without such a bid both are taken
        // as equal.
        var winningBid = data.playerBids?.LastOrDefault(bid => bid.IsConfirmed == 1 && bid.Position == currentBidWinnerPosition);
        currentBidRankRule = (RankRule?)winningBid?.RankRule ?? currentRankRule;
        currentTrump = Trumps.ConvertIntegerToTrump(sheet.trump);
        // Only the sheet loses the bidder; the model's own field was copied above and keeps him.
        if (data.GetServerGameState == ServerGameState.MAKE_BID) sheet.bidOwnerPosition = -1; // somebody may still outbid him
        currentRoundResult = sheet;
        roundResultHistory = [.. data.roundResultHistory ?? [], sheet];
        isGameInProgress = true;
    }

    public void StartRound(UpdatedUserHandResponse deal)
    {
        ResetLastPlayedCards();
        round = deal.round;
        initialHand = deal.hand;
        initialKittyCards = null;
        dealerPosition = deal.dealerPosition;
        gameId = deal.gameId;
        isGameInProgress = playedGame = true;
        var history = roundResultHistory ??= [];
        // The blank sheet from loading a table is still in the history and is used for the first
        // deal. After EndRound the old sheet is gone from it, so a new one is added, based on the
        // last sheet from round 2 on.
        if (currentRoundResult == null || !history.Contains(currentRoundResult))
            history.Add(currentRoundResult = RoundResult.GetBlankTemplate(deal.round > 1 ? history.LastOrDefault() : null));
        if (IsPlain) SetTrump(deal.trump);
    }

    /// <summary>Enters the winning bid in the round's score sheet.</summary>
    public void EnterBid()
    {
        if (currentRoundResult is not { } sheet) return;
        sheet.bidAmount = currentHighestBidAmount;
        sheet.bidOwnerPosition = currentBidWinnerPosition;
        sheet.rankRule = (int)currentRankRule;
    }

    /// <param name="trump">The trump's number in messages.</param>
    public void SetTrump(int trump)
    {
        currentTrump = Trumps.ConvertIntegerToTrump(trump);
        if (currentRoundResult != null) currentRoundResult.trump = trump;
    }

    /// <summary>
    /// Counts the trick twice, for the player's row and for his team's. A missing sheet or list is
    /// skipped.
    /// </summary>
    public void AddTrick(int seat)
    {
        foreach (var row in currentRoundResult?.roundScorePlayer ?? [])
            if (row.position == seat) row.trickNumber++;
        foreach (var row in currentRoundResult?.roundScoreTeam ?? [])
            if (row.team == Utils.GetTeamFromPosition(seat)) row.trickNumber++;
    }

    /// <summary>Replaces the model's score sheet with the server's.</summary>
    public void EndRound(RoundResult? sheet)
    {
        // The local sheet goes first, or the round would be listed twice. currentRoundResult still
        // refers to it, which makes StartRound add a new one.
        if (currentRoundResult != null) roundResultHistory?.Remove(currentRoundResult);
        if (sheet != null) roundResultHistory?.Add(sheet);
        RoundReset();
    }

    public void Join(UserJoinedTableResponse guest)
    {
        if (guest.position == QuellinConstants.SpectatorPosition) AddSpectator(guest.user);
        else if (guest.position is >= 0 and < Seats)
        {
            // MyPosition returns the watched seat for as long as the user is listed as a
            // spectator, so he must be removed when he sits down.
            RemoveSpectator(guest.user);
            Seat(guest.position, guest.user, guest.giftID, guest.giftBuyer);
            ChooseWatchedSeat();
        }
    }

    public void Leave(LeaveTableNotifyResponse guest)
    {
        // A number from 0 to 3 is a seat, which goes to a bot or becomes empty; any other is
        // looked up as a spectator's user id.
        if (guest.userLeft is >= 0 and < Seats) Seat((int)guest.userLeft, guest.BotSeats ? new User(isBot: true) : null);
        else RemoveSpectator(guest.userLeft);
    }

    // A spectator sees the table from his friend's seat, or else from the first one that was taken. That stays when somebody leaves, so
    // that the table doesn't turn during a game.
    void ChooseWatchedSeat()
    {
        // With a friend at seat 2 the result is 2. Without one, a watched seat of 1 stays 1, and
        // -1 becomes the first taken seat, or stays -1 if there is none.
        int friend = GetPositionOfJoinedFriend();
        if (friend >= 0) watchedSeat = friend;
        else if (watchedSeat < 0) watchedSeat = Array.FindIndex(players ?? [], player => player?.IsNull() == false);
    }

    // A player who leaves takes his gift along.
    void Seat(int seat, User? player, int gift = 0, long giftBuyer = 0)
    {
        if (players != null) players[seat] = player;
        // The comparison is false for a null list too, so a missing or short list is left alone.
        if (gifts?.Count > seat) gifts[seat] = gift;
        if (giftBuyers?.Count > seat) giftBuyers[seat] = giftBuyer;
    }

    static bool IsSomebody(User? player) => player is { isBot: true } || player?.IsNull() == false;
}
