using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Describes the table for clients.</summary>
public sealed partial class Table
{
    /// <summary>The table in the room's list.</summary>
    internal Protocol.Table Listing => new()
    {
        tableID = Id,
        betAmount = Terms.Bet,
        Players = Array.ConvertAll(seats, occupant => occupant is null ? new TableUser() : new()
        {
            UserId = occupant.Account.Id,
            FirstName = occupant.Account.FirstName,
            LastName = occupant.Account.LastName,
            PlatformUid = occupant.Account.PlatformUid,
            PlatformType = occupant.Account.Platform,
        }),
        MuteMode = Terms.IsMute ? MuteMode.Mute : MuteMode.NoMute,
        fastPlayMode = Terms.IsFast ? FastPlayMode.Enabled : FastPlayMode.Disabled,
        isSolo = Terms.Mode.IsSolo ? 1 : 0,
        maxGameEndLimit = Terms.Upper,
        minGameEndLimit = Terms.Lower,
    };

    public bool IsInGame => match is not null;

    /// <summary>Id of the gift at each seat; 0 for none.</summary>
    internal int[] Gifts => Array.ConvertAll(seats, player => player?.Gift?.Id ?? 0);

    /// <summary>The class name of the current step, such as "TrickTaken". Null between two games.</summary>
    public string? Step => match?.Step.GetType().Name;

    /// <summary>The table as one of its occupants sees it. The game is null between two games and while clients show something.</summary>
    public (JoinTableResponse Table, GameDataUpdate? Game) ShowTo(long user)
    {
        var occupant = Occupants.First(occupant => occupant.Account.Id == user);
        return (Describe(occupant), match?.Look(occupant));
    }

    JoinTableResponse Describe(Occupant occupant) => new()
    {
        tableID = Id,
        Players = Array.ConvertAll(seats, player => player is null ? null : Show(player, occupant.IsWatching)),
        Spectators = [.. watchers.Select(watcher => watcher.Card)],
        IsPlayer = occupant.IsWatching ? 0 : 1,
        IsPrivate = Terms.IsPrivate ? 1 : 0,
        roomID = Room.Id,
        betAmount = Terms.Bet,
        punishmentAmount = Terms.Punishment,
        IsMute = Terms.IsMute ? 1 : 0,
        IsFastPlay = Terms.IsFast ? 1 : 0,
        minimumLevel = 1,
        gifts = [.. Gifts],
        SitAfterGameStart = 1,
        winnerPrize = (int)Terms.Prize,
        maxGameLimit = Terms.Upper,
        minGameLimit = Terms.Lower,
        roomType = Room.Type,
        isSolo = Terms.Mode.IsSolo ? 1 : 0,
        giftBuyers = [.. seats.Select(player => player?.Gift?.Buyer ?? 0)],
    };

    // Spectators see which players are computers, because clients offer them those seats. Players see it of substitutes only.
    static TablePlayerBasicInfoPrint Show(Occupant player, bool isForWatcher)
    {
        var card = player.Card;
        return new()
        {
            UserId = card.UserId,
            FirstName = card.FirstName,
            LastName = card.LastName,
            Level = card.Level,
            Chips = card.Chips,
            PlatformUid = card.PlatformUid,
            PlatformType = card.PlatformType,
            Cash = card.Cash,
            IsBot = player.IsSubstitute || isForWatcher && player.Person is null ? 1 : 0,
        };
    }
}
