/*
 * Checks LobbyModel alone, without server or stage: which room it picks for a balance, how it
 * counts players per room type and how it answers level questions. The tests build their rooms
 * with the Room helper, and Lobby loads them into a new model at level 5.
 */
namespace Quellin.Game.Tests;

public class LobbyModelTests
{
    /// <summary>
    /// 1000 chips pay 500 exactly twice, so room 2 is chosen. 150 can't pay even 100 twice and
    /// still give room 1. The Vip room 7 is not chosen, cheap as it is.
    /// </summary>
    [Theory]
    [InlineData(1000, 2)]
    [InlineData(150, 1)]
    [InlineData(5000, 3)]
    public void Play_now_chooses_the_highest_bet_that_the_player_can_pay_twice(long chips, int room) =>
        Assert.Equal(room, Lobby(Room(1, bet: 100), Room(2, bet: 500), Room(3, bet: 1000), Room(7, bet: 10, type: RoomType.Vip)).GetDefaultRoomId(chips));

    [Fact]
    public void Lobby_updates_ignore_unknown_rooms()
    {
        var lobby = Lobby(Room(1, users: 3), Room(2, users: 4), Room(7, users: 5, type: RoomType.Vip));
        lobby.UpdateRoomCCU([Room(1, users: 1), Room(7, users: 1234), Room(99, users: 50)]);
        // The 4 users that room 2 began with no longer count, though the update doesn't name it,
        // nor do the 50 of room 99.
        Assert.Equal("1 Player", lobby.GetFormattedPlayerCount(RoomType.Classic));
        Assert.Equal("1,234 Players", lobby.GetFormattedPlayerCount(RoomType.Vip));
    }

    [Fact]
    public void A_new_level_unlocks_rooms()
    {
        var lobby = Lobby(Room(1), Room(6, level: 5, type: RoomType.Solo), Room(7, level: 8, type: RoomType.Vip));
        Assert.Equal(8, lobby.CheckLevelRequirement(RoomType.Vip, 5));
        // 7 and 8 lie just below and at the Vip room's entry level; no room has the ID 8.
        Assert.False(lobby.isRoomUnlocked(7));
        Assert.True(lobby.isRoomUnlocked(8));
    }

    static LobbyModel Lobby(params List<Room> rooms)
    {
        var lobby = new LobbyModel();
        lobby.SetRooms(rooms, level: 5);
        return lobby;
    }

    static Room Room(int id, int bet = 0, int users = 0, int level = 1, RoomType type = RoomType.Classic) =>
        new() { roomID = id, betAmount = bet, userCount = users, minEntryLevel = level, roomType = type };
}
