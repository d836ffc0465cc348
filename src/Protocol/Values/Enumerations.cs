/*
 * Names the choices used for rooms, games, players, bans and cards. Members without a number count
 * up from the one before, so inserting or reordering them shifts those behind.
 */
namespace Quellin.Protocol;

// The server determines the spelling and the numbers.

public enum GameType { None, Tamble, Quellin, TambleSolo, QuellinSolo }
public enum RoomType { Classic, Vip, Solo, Tamble, Practice, TreasureHunt }
/// <summary>
/// Numbered explicitly because 3 is left out.
/// </summary>
public enum LeaveType { INTENTIONAL = 0, NOT_PLAYED_3_TURNS = 1, INSUFFICIENT_COINS = 2, FRIEND_LEFT = 4, INACTIVE = 5 }
public enum Currency { Coins = 1, Cash = 2 }
public enum FastPlayMode { Disabled, Enabled }
public enum MuteMode { NoMute, Mute }
public enum LoginPlatform { NONE, GUEST, FACEBOOK, APPLE, LOGOUT }
public enum ServerDeviceType { Web, IOS, Android, Amazon }
public enum TreasureHuntUserState { Lobby, SearchOpponent, Table, BuyLife }

public enum ServerGameState
{
    WAITING_USERS, COUNTDOWN, GAME_PREPARE, GAME_END, MAKE_BID, KITTY, PLAY, CHOOSE_TRUMP, CHOOSE_RANK_RULE, CHOOSE_TRUMP_AND_RANK_RULE
}

/// <summary>Sent by name.</summary>
public enum BanType { partnership, solo, friend, ip, voice, purchase }

public enum RankRule { NOTRUMP, UPTOWN, DOWNTOWN, NOT_SELECTED, TRUMP_SOLO }
/// <summary>
/// Counts from -1, so DIAMOND is 0 and HEART is 2. Trumps numbers HEART as 1, so a cast can't
/// replace its conversions.
/// </summary>
public enum Suits { NONE = -1, DIAMOND, CLUB, HEART, SPADE, JOKER }
