using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The bet and the rules of a table.</summary>
/// <param name="Lower">A side loses the game at this number of points; 0 for no such limit.</param>
/// <param name="Upper">A side wins the game at this number of points.</param>
sealed record Terms(Mode Mode, long Bet, int Lower, int Upper, bool IsPrivate = false, bool IsMute = false, bool IsFast = false)
{
    const int PunishmentShare = 5;

    public long Pot => Table.Seats * Bet;

    /// <summary>The prize of each winner, unless more players than usual are tied.</summary>
    public long Prize => Mode.IsSolo ? Pot : Pot / 2;

    /// <summary>The price of quitting a game, besides the bet.</summary>
    public long Punishment => Bet / PunishmentShare;

    public static Terms Of(Room room, bool isSolo)
    {
        var mode = Mode.Of(room.Game, isSolo);
        return new(mode, room.Bet, mode.Lower.Usual, mode.Upper.Usual);
    }

    /// <summary>The terms that a player has chosen; null if the room doesn't allow them.</summary>
    public static Terms? Of(Room room, CreateTableRequest request)
    {
        var mode = Mode.Of(room.Game, !room.HasTeams || room.HasSolo && request.isSolo == 1);
        bool isPossible = request.gameType == room.Game && request.betAmount >= room.Bet && request.betAmount <= room.MaxBet
            && mode.Lower.Allows(request.minGameEndLimit) && mode.Upper.Allows(request.maxGameEndLimit);
        return isPossible
            ? new(mode, request.betAmount, mode.Lower.Or(request.minGameEndLimit), mode.Upper.Or(request.maxGameEndLimit),
                request.isPrivate == 1, request.isMute == 1, request.isFastPlay == 1)
            : null;
    }
}
