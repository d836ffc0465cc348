/*
 * Builds the texts that reports use to describe a room, a game and the player's balance. The
 * methods hold no state and read the models at the time of the call, so the caller decides whether
 * a balance is from before or after a change. Texts with several parts are joined by colons, and a
 * room type without a case gives an empty text, not an exception.
 */
using System.Globalization;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>How reports describe a game and its player.</summary>
public static class HTrackHelper
{
    const string DELIMETER = ":";

    /// <summary>The player's chips after the change, and his cash.</summary>
    /// <param name="chipChange">Null leaves the chips out.</param>
    public static string getGenus(UserModel userModel, long? chipChange)
    {
        // A null change makes the whole sum null, and string.Join writes null as an empty part.
        // With 1000 chips and a Cash of 5, a change of 50 gives "1050:5", and null gives ":5".
        long? chips = userModel.user.chips + chipChange;
        return Join(chips, userModel.user.Cash);
    }

    public static string getGameEventKingdom(RoomType roomType) => roomType switch
    {
        RoomType.Classic => "classic",
        RoomType.Vip or RoomType.Solo or RoomType.Tamble => "special",
        RoomType.Practice or RoomType.TreasureHunt => "event",
        _ => ""
    };

    public static string getGameEventPhylum(GameModel gameModel) => getRoomData(gameModel.GetRoomType(), gameModel.RoomId);

    public static string getRoomData(RoomType? roomType, int roomId) => roomType switch
    {
        RoomType.Classic => Text(roomId),
        RoomType.Vip => "vip",
        RoomType.Solo => "solo",
        RoomType.Tamble => "tamble",
        RoomType.Practice => "practice_room",
        RoomType.TreasureHunt => "treasure_hunt",
        _ => ""
    };

    /// <summary>
    /// The end is described by how far the player came: the step in a treasure hunt, otherwise the
    /// round.
    /// </summary>
    public static string getGameEndFamily(GameModel gameModel, TreasureHuntModel treasureHuntModel) =>
        Text(gameModel.IsTreasureHunt ? treasureHuntModel.User.CurrentStep : gameModel.round);

    public static string getGameStartFamily(GameModel gameModel, TreasureHuntModel treasureHuntModel)
    {
        int maximum = gameModel.maxGameLimit;
        // The maximum comes first: limits of 200 to 500 give "500:200". A public classic table
        // with chat and normal speed then becomes "500:200:not_private:chat:normal".
        string limits = Join(maximum, gameModel.minGameLimit);
        string mode = gameModel.isSolo ? "solo" : "classic";
        return gameModel.GetRoomType() switch
        {
            RoomType.Classic or RoomType.Vip or RoomType.Solo => Join(limits, Table(gameModel)),
            RoomType.Tamble => Join(maximum, mode, Table(gameModel)),
            RoomType.TreasureHunt when treasureHuntModel.IsSolo => limits,
            RoomType.TreasureHunt => treasureHuntModel.GameType switch
            {
                GameType.Quellin => limits,
                GameType.Tamble => Join(maximum, mode),
                _ => ""
            },
            _ => ""
        };
    }

    public static string getGameStartClass(GameModel gameModel, TreasureHuntModel treasureHuntModel)
    {
        // The order of the checks matters. Practice has no class, other rooms outside a hunt use
        // the start type, and in a hunt solo goes before the game type. A game type without a case
        // falls back to the start type.
        if (gameModel.IsPractice) return "";
        string way = gameModel.startTypeHTrack.ToString();
        if (!gameModel.IsTreasureHunt) return way;
        if (treasureHuntModel.IsSolo) return "solo";
        return treasureHuntModel.GameType switch
        {
            GameType.Quellin => "quellin",
            GameType.Tamble => "tamble",
            _ => way
        };
    }

    /// <summary>
    /// Each flag has a word for both of its values, so the three parts keep their positions.
    /// </summary>
    static string Table(GameModel gameModel) => Join(
        gameModel.isTablePrivate ? "private" : "not_private",
        gameModel.isTableMuted ? "no_chat" : "chat",
        gameModel.isTableFastPlay ? "fast" : "normal");

    static string Join(params object?[] parts) => string.Join(DELIMETER, parts);

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
