using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>What the server's messages make of the table. They are taken in as they come, though the screen may still show what was before.</summary>
public sealed partial class GameModel
{
    public void Load(JoinTableResponse table, string? ownUid)
    {
        if (table.tableID != tableId) ForgetGame();
        tableId = table.tableID;
        players = [.. Enumerable.Range(0, Seats).Select(seat => table.players?.ElementAtOrDefault(seat)).Select(player => IsSomebody(player) ? player : null)];
        spectators = table.spectators ?? [];
        MyPosition = GetPositionOfPlayer(ownUid);
        (isTablePrivate, isTableMuted, isTableFastPlay, isSolo) = (table.isPrivate, table.isMute, table.isFastPlay, table.IsSolo);
        (RoomId, round) = (table.roomID, 0); // a running game tells its round when it comes
        (betAmount, punishmentAmount) = (table.betAmount, table.punishmentAmount);
        (gifts, giftBuyers) = (table.gifts, table.giftBuyers);
        (minGameLimit, maxGameLimit) = (table.minGameLimit, table.maxGameLimit);
        currentRoundResult = RoundResult.GetBlankTemplate(null);
        roundResultHistory = [currentRoundResult];
    }

    // The player goes on to another table without leaving the screen.
    void ForgetGame()
    {
        RoundReset();
        initialHand = initialKittyCards = null;
        isGameInProgress = false;
        ResetLastPlayedCards();
    }

    public void Load(GameDataUpdate data)
    {
        var sheet = data.currentRoundResult ?? RoundResult.GetBlankTemplate(null);
        (initialHand, initialKittyCards, gameId) = (data.hand, null, data.GameId);
        (round, dealerPosition, turnID) = (data.roundNumber, data.dealerPosition, Math.Max(1, data.turnNumber));
        (currentBidWinnerPosition, currentHighestBidAmount) = (sheet.bidOwnerPosition, sheet.bidAmount);
        currentRankRule = (RankRule)sheet.rankRule;
        var winningBid = data.playerBids?.LastOrDefault(bid => bid.IsConfirmed == 1 && bid.Position == currentBidWinnerPosition);
        currentBidRankRule = (RankRule?)winningBid?.RankRule ?? currentRankRule;
        currentTrump = Trumps.ConvertIntegerToTrump(sheet.trump);
        currentRoundResult = sheet;
        roundResultHistory = [.. data.roundResultHistory ?? [], sheet];
        isGameInProgress = true;
    }

    public void StartRound(UpdatedUserHandResponse deal)
    {
        ResetLastPlayedCards();
        (round, initialHand, initialKittyCards) = (deal.round, deal.hand, null);
        (dealerPosition, gameId) = (deal.dealerPosition, deal.gameId);
        isGameInProgress = playedGame = true;
        var history = roundResultHistory ??= [];
        if (currentRoundResult == null || !history.Contains(currentRoundResult))
            history.Add(currentRoundResult = RoundResult.GetBlankTemplate(deal.round > 1 ? history.LastOrDefault() : null));
        if (IsPlain) SetTrump(deal.trump);
    }

    /// <param name="trump">As messages count them.</param>
    public void SetTrump(int trump)
    {
        currentTrump = Trumps.ConvertIntegerToTrump(trump);
        if (currentRoundResult != null) currentRoundResult.trump = trump;
    }

    public void AddTrick(int seat)
    {
        foreach (var row in currentRoundResult?.roundScorePlayer ?? [])
            if (row.position == seat) row.trickNumber++;
        foreach (var row in currentRoundResult?.roundScoreTeam ?? [])
            if (row.team == Utils.GetTeamFromPosition(seat)) row.trickNumber++;
    }

    /// <summary>The server's sheet takes the place of our own.</summary>
    public void EndRound(RoundResult? sheet)
    {
        if (currentRoundResult != null) roundResultHistory?.Remove(currentRoundResult);
        if (sheet != null) roundResultHistory?.Add(sheet);
        RoundReset();
    }

    public void Join(UserJoinedTableResponse guest)
    {
        if (guest.position == QuellinConstants.SpectatorPosition) AddSpectator(guest.user);
        else if (guest.position is >= 0 and < Seats)
        {
            RemoveSpectator(guest.user);
            Seat(guest.position, guest.user, guest.giftID, guest.giftBuyer);
        }
    }

    public void Leave(LeaveTableNotifyResponse guest)
    {
        if (guest.userLeft is >= 0 and < Seats) Seat((int)guest.userLeft, guest.BotSeats ? new User(isBot: true) : null);
        else RemoveSpectator(guest.userLeft);
    }

    // Whoever leaves takes his gift along.
    void Seat(int seat, User? player, int gift = 0, long giftBuyer = 0)
    {
        if (players != null) players[seat] = player;
        if (gifts?.Count > seat) gifts[seat] = gift;
        if (giftBuyers?.Count > seat) giftBuyers[seat] = giftBuyer;
    }

    static bool IsSomebody(User? player) => player is { isBot: true } || player?.IsNull() == false;
}
