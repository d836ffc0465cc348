using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>What a table is played for, and how.</summary>
/// <param name="Lower">Who has so few points has lost; 0: nobody loses that way.</param>
/// <param name="Upper">Who has so many points has won.</param>
sealed record Terms(Mode Mode, long Bet, int Lower, int Upper, bool IsPrivate = false, bool IsMute = false, bool IsFast = false)
{
    const int PunishmentShare = 5;

    public long Pot => Table.Seats * Bet;

    /// <summary>What each winner gets when there are no more of them than usual.</summary>
    public long Prize => Mode.IsSolo ? Pot : Pot / 2;

    /// <summary>What quitting a game costs besides the bet.</summary>
    public long Punishment => Bet / PunishmentShare;

    public static Terms Of(Room room, bool isSolo)
    {
        var mode = Mode.Of(room.Game, isSolo);
        return new(mode, room.Bet, mode.Lower.Usual, mode.Upper.Usual);
    }

    /// <summary>A player's own wishes, if the room has such tables.</summary>
    public static Terms? Of(Room room, CreateTableRequest wish)
    {
        var mode = Mode.Of(room.Game, !room.HasTeams || room.HasSolo && wish.isSolo == 1);
        bool isPossible = wish.gameType == room.Game && wish.betAmount >= room.Bet && wish.betAmount <= room.MaxBet
            && mode.Lower.Allows(wish.minGameEndLimit) && mode.Upper.Allows(wish.maxGameEndLimit);
        return isPossible
            ? new(mode, wish.betAmount, mode.Lower.Or(wish.minGameEndLimit), mode.Upper.Or(wish.maxGameEndLimit),
                wish.isPrivate == 1, wish.isMute == 1, wish.isFastPlay == 1)
            : null;
    }
}
