/*
 * Gives names to the numbers of the server's answers and turns a name back into its number. The
 * values are written out and have gaps, such as between 23 and 35, so adding or moving a member
 * must not change the number of another.
 */
namespace Quellin.Game;

/// <summary>Why the server refuses a request.</summary>
public enum ErrorCodes
{
    Unkown = -1,
    Ok = 0,
    NotEnoughMoney = 1,
    SpecialRoomEntranceDenied = 2,
    VipRoomEntranceDenied = 3,
    NoPlaceToSit = 4,
    InvalidCard = 5,
    InvalidBid = 6,
    BonusTimeShortage = 7,
    BlockedUser = 8,
    CurrentGiftBoughtByHimself = 9,
    CurrentGiftIsMoreExpensive = 10,
    UnsuccessfulBlockOperation = 11,
    CantSendFriendRequest = 12,
    CantRespondFriendRequest = 13,
    TheyAreNotFriends = 14,
    InvalidLevel = 15,
    FriendNotOnTable = 16,
    InvalidOperation = 17,
    Invalidargument = 18,
    TableNotExist = 19,
    SameIpOnTable = 20,
    FriendOnTable = 21,
    NotEnoughCash = 22,
    CantEnterPracticeRoom = 23,
    UserHasPartnerShipBan = 35,
    UserHasSoloBan = 36,
    UserHasFriendBan = 37,
    UserHasIpBan = 38,
    FriendHasFriendBan = 39,
    UserAtTableHasIpBan = 40,
    UserNotHaveThisEmojiSet = 100,
    UserEmojiSetTimeOver = 101,
    CannotSelectThisTableColor = 110,
}

public static class ErrorCodesExtension
{
    /// <summary>
    /// A plain cast, so a number without a name passes through unchanged: (ErrorCodes)50 gives 50.
    /// </summary>
    public static int ToInt(this ErrorCodes code) => (int)code;
}
