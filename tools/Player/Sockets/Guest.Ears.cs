using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

// What the player makes of each message.
sealed partial class Guest
{
    Purse own = null!;
    Purses purses = null!;
    JoinTableResponse? table;

    /// <summary>How the last visit to a table ended.</summary>
    public LeaveType? Leaving { get; private set; }

    public async Task<Response> Hear()
    {
        var bytes = await line.Read() ?? throw new Complaint($"{device}: The server has hung up.");
        var message = Wire.ReadResponse(bytes, TimeProvider.System)!;
        try
        {
            Complaint.Unless(message.isSuccess() || message is AddFriendResponse); // they are friends since an earlier run
            if (Take(message)) return message;
            Follow(message);
            if (message is not GameResultResponse) story.AppendData(bytes.Span);
        }
        catch (Complaint complaint) { throw new Complaint($"{device}, seat {seat}: {complaint.Message}\n{message.ConvertToJson()}"); }
        return message;
    }

    /// <summary>False: the message belongs to the game.</summary>
    bool Take(Response message)
    {
        switch (message)
        {
            case JoinTableResponse here: SitDown(here); break;
            case UserJoinedTableResponse { position: not Watching } other: purses.Learn(other.position, other.User); break;
            case LeaveTableNotifyResponse left: purses.Leave(left.userLeft); break;
            case LeaveTableResponse left: StandUp(left.leaveType, left.currentChipAmount); break;
            case LeaveRoomResponse left: StandUp(left.leaveType, left.chips); break;
            case RefreshUserInfoResponse balance: purses.Learn(own.User, balance.chips); break;
            case UpdatedUserInfoResponse balance: purses.Learn(balance.UserId, balance.Coins); break;
            case ChooseKittyResponse pick:
                board.Pick(pick);
                IsAsked = true;
                break;
            case GameDataUpdateResponse snapshot: Take(snapshot.gameData!); break;
            case InformUserPasiveResponse: Complaint.Unless(unanswered == 3); break;
            case MakeBidResponse { isConfirmed: -1 } or UserJoinedTableResponse or GameStartCountdownResponse: break;
            case NewFriendInfoResponse or AddFriendResponse { error_code: not 0 }: isFriend = true; break;
            case AddFriendResponse or OnlineFriendNotificationResponse or InGameNotificationResponse or CheckMessageBoxResponse: break;
            case JoinRoomResponse or UserSettingsResponse: break;
            default: return false;
        }
        return true;
    }

    void SitDown(JoinTableResponse here)
    {
        int place = here.PositionOf($"{ticket.User}");
        if (table is not null && seat is Watching && place is not Watching && board.IsRunning) own.Chips -= here.betAmount;
        if (table?.tableID != here.tableID || place != seat) board = new(mode, place, here);
        (table, seat) = (here, place);
        purses.Learn(here);
    }

    void StandUp(LeaveType why, long chips)
    {
        if (why is LeaveType.INTENTIONAL && board.IsRunning && seat is not Watching) own.Chips -= table!.punishmentAmount;
        purses.Learn(own.User, chips);
        (table, seat, Leaving) = (null, Watching, why);
    }

    void Take(GameDataUpdate game)
    {
        if (board.Game.GameId > 0 && board.Game.GameId != game.GameId) purses.Forget();
        board.Adopt(game);
        album?.Add(game);
        Complaint.Unless(game.isActive == 1 && (game.remainingTime > 0 || !board.IsOpen));
        (isBehind, IsAsked) = (false, board.IsMine);
    }

    void Follow(Response message)
    {
        if (isBehind && message is GameResultResponse missed) // The game has ended before it could be shown to him again.
        {
            purses.Settle(mode, missed.results!, missed.latestRoundResult!);
            (board, isBehind, IsAsked) = (new(mode, seat, table!), false, false);
            return;
        }
        Complaint.Unless(!isBehind);
        bool wasMine = board.IsMine;
        board.Follow(message);
        if (IsAsked = board.IsMine) unanswered++;
        if (wasMine) Answers.Add(Stopwatch.GetElapsedTime(since).TotalMilliseconds);
        if (album is not null && (board.IsOpen || message is UpdatedUserHandResponse)) album.Witness(board.Game);
        if (message is UpdatedUserHandResponse { round: 1 }) purses.Pay();
        if (message is RoundResultResponse round) Compare(round.result!);
        if (message is GameResultResponse end)
        {
            Compare(end.latestRoundResult!);
            purses.Settle(mode, end.results!, board.Sheet);
            Games++;
            Rounds += Game.roundResultHistory!.Count;
        }
    }

    void Compare(RoundResult sheet)
    {
        var (expected, given) = (new RoundResultResponse { result = board.Sheet }.ConvertToJson(), new RoundResultResponse { result = sheet }.ConvertToJson());
        if (expected == given) return;
        ScoreDifferences++;
        Console.Error.WriteLine($"{device} expected {expected}\nand was told {given}");
    }
}
