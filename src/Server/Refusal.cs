namespace Quellin.Server;

/// <summary>Why a request is refused, as the client understands it.</summary>
enum Refusal
{
    None = 0,
    TooFewChips = 1,
    /// <summary>The player reads at most that an error has occurred.</summary>
    Other = 2,
    LevelTooLowForRoom = 3,
    TableFull = 4,
    WrongSecret = 5,
    LevelTooLow = 15,
    /// <summary>Somebody who sits there has blocked the player.</summary>
    Blocked = 8,
    NoFriend = 14,
    FriendLeft = 16,
    InvalidOperation = 17,
    InvalidArgument = 18,
    TableClosed = 19,
    TooLittleCash = 22,
    BannedFromPartnership = 35,
    BannedFromSolo = 36,
    BannedFromFriends = 37,
    BannedFromSameAddress = 38,
    FriendIsBanned = 39,
    SameAddressIsBanned = 40,
    TableColorNotOwned = 110,
}
