using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

// Receives messages and checks them.
sealed partial class SocketPlayer
{
    Balance own = null!;
    Balances balances = null!;
    JoinTableResponse? table;

    /// <summary>Why the player left the last table.</summary>
    public LeaveType? Leaving { get; private set; }

    public async Task<Response> Receive()
    {
        var bytes = await connection.Read() ?? throw new RuleException($"{device}: The server has closed the connection.");
        var message = Wire.ReadResponse(bytes, TimeProvider.System)!;
        try
        {
            RuleException.Require(message.isSuccess() || message is AddFriendResponse); // they may be friends since an earlier run
            if (HandleOutsideGame(message)) return message;
            Follow(message);
            if (message is not GameResultResponse) messages.AppendData(bytes.Span);
        }
        catch (RuleException error) { throw new RuleException($"{device}, seat {seat}: {error.Message}\n{message.ConvertToJson()}"); }
        return message;
    }

    /// <returns>False if the message is part of the game itself.</returns>
    bool HandleOutsideGame(Response message)
    {
        switch (message)
        {
            case JoinTableResponse joined: SitDown(joined); break;
            case UserJoinedTableResponse { position: not Watching } other: balances.Update(other.position, other.User); break;
            case LeaveTableNotifyResponse left: balances.Leave(left.userLeft); break;
            case LeaveTableResponse left: StandUp(left.leaveType, left.currentChipAmount); break;
            case LeaveRoomResponse left: StandUp(left.leaveType, left.chips); break;
            case RefreshUserInfoResponse balance: balances.Update(own.User, balance.chips); break;
            case UpdatedUserInfoResponse balance: balances.Update(balance.UserId, balance.Coins); break;
            case ChooseKittyResponse pick:
                board.Pick(pick);
                IsAsked = true;
                break;
            case GameDataUpdateResponse snapshot: Adopt(snapshot.gameData!); break;
            case InformUserPasiveResponse: RuleException.Require(unanswered == 3); break;
            case MakeBidResponse { isConfirmed: -1 } or UserJoinedTableResponse or GameStartCountdownResponse: break;
            case NewFriendInfoResponse or AddFriendResponse { error_code: not 0 }: isFriend = true; break;
            case AddFriendResponse or OnlineFriendNotificationResponse or InGameNotificationResponse or CheckMessageBoxResponse: break;
            case JoinRoomResponse or UserSettingsResponse: break;
            default: return false;
        }
        return true;
    }

    void SitDown(JoinTableResponse joined)
    {
        int place = joined.PositionOf($"{ticket.User}");
        if (table is not null && seat is Watching && place is not Watching && board.IsRunning) own.Chips -= joined.betAmount;
        if (table?.tableID != joined.tableID || place != seat) board = new(mode, place, joined);
        table = joined;
        seat = place;
        balances.Update(joined);
    }

    void StandUp(LeaveType reason, long chips)
    {
        bool isQuitting = reason is LeaveType.INTENTIONAL && board.IsRunning && seat is not Watching;
        bool hasBetBack = isQuitting && chips == own.Chips + table!.betAmount; // in the first second
        if (hasBetBack) own.Chips = chips;
        else if (isQuitting) own.Chips -= table!.punishmentAmount;
        balances.Update(own.User, chips);
        table = null;
        seat = Watching;
        Leaving = reason;
    }

    void Adopt(GameDataUpdate game)
    {
        if (board.Game.GameId > 0 && board.Game.GameId != game.GameId) balances.Forget();
        board.Adopt(game);
        comparison?.AddSnapshot(game);
        RuleException.Require(game.isActive == 1 && (game.remainingTime > 0 || !board.IsOpen));
        isBehind = false;
        IsAsked = board.IsMine;
    }

    void Follow(Response message)
    {
        if (isBehind && message is GameResultResponse missed) // The game ended before the snapshot was sent.
        {
            balances.CheckResult(mode, missed.results!, missed.latestRoundResult!);
            board = new(mode, seat, table!);
            isBehind = false;
            IsAsked = false;
            return;
        }
        RuleException.Require(!isBehind);
        bool wasMine = board.IsMine;
        board.Follow(message);
        IsAsked = board.IsMine;
        if (IsAsked) unanswered++;
        if (wasMine) Answers.Add(Stopwatch.GetElapsedTime(since).TotalMilliseconds);
        if (comparison is not null && (board.IsOpen || message is UpdatedUserHandResponse)) comparison.AddSeen(board.Game);
        if (message is UpdatedUserHandResponse { round: 1 }) balances.PayBets();
        if (message is RoundResultResponse round) Compare(round.result!);
        if (message is GameResultResponse end)
        {
            Compare(end.latestRoundResult!);
            balances.CheckResult(mode, end.results!, board.Sheet);
            Games++;
            Rounds += Game.roundResultHistory!.Count;
        }
    }

    void Compare(RoundResult sheet)
    {
        string expected = new RoundResultResponse { result = board.Sheet }.ConvertToJson();
        string received = new RoundResultResponse { result = sheet }.ConvertToJson();
        if (expected == received) return;
        ScoreDifferences++;
        Console.Error.WriteLine($"{device} expected {expected}\nbut received {received}");
    }
}
