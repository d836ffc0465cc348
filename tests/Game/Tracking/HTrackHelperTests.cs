/*
 * Checks the words under which games and balances are tracked. Sit puts the offline game into a
 * room with fixed rules, and DescribeStart then joins the four parts that HTrackHelper derives
 * from it.
 */
namespace Quellin.Game.Tests;

public sealed class HTrackHelperTests : IDisposable
{
    readonly OfflineGame game = new();
    TreasureHuntModel hunt => game.Get<TreasureHuntModel>();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(RoomType.Classic, "classic/3/play_now/250:100:not_private:chat:fast", "4")]
    [InlineData(RoomType.Vip, "special/vip/play_now/250:100:not_private:chat:fast", "4")]
    [InlineData(RoomType.Solo, "special/solo/play_now/250:100:not_private:chat:fast", "4")]
    [InlineData(RoomType.Tamble, "special/tamble/play_now/250:classic:not_private:chat:fast", "4")]
    [InlineData(RoomType.Practice, "event/practice_room//", "4")]
    [InlineData(RoomType.TreasureHunt, "event/treasure_hunt/play_now/", "6")]
    public void A_game_is_described_by_its_room_and_its_rules(RoomType room, string start, string endFamily)
    {
        Sit(room);
        // Differs from the round, 4, which Sit sets, so the expected end shows which of the two
        // was used: the step in a treasure hunt, the round elsewhere.
        hunt.User.CurrentStep = 6;
        Assert.Equal(start, DescribeStart());
        Assert.Equal(endFamily, HTrackHelper.getGameEndFamily(game.Model, hunt));
    }

    [Fact]
    public void A_solo_treasure_hunt_is_tracked_as_solo()
    {
        Sit(RoomType.TreasureHunt);
        hunt.IsSolo = true;
        Assert.Equal("event/treasure_hunt/solo/250:100", DescribeStart());
    }

    [Fact]
    public void The_tracked_balance_is_the_one_after_the_game()
    {
        var model = game.Get<UserModel>();
        model.user.chips = 1500;
        model.user.Cash = 20;
        // Chips of 1500 plus the 20 passed in give 1520; the cash follows the colon. Without an
        // amount the first part stays empty.
        Assert.Equal("1520:20", HTrackHelper.getGenus(model, 20));
        Assert.Equal(":20", HTrackHelper.getGenus(model, null));
    }

    /// <summary>
    /// Parts that are empty keep their slash, which is why the practice room ends in two.
    /// </summary>
    string DescribeStart()
    {
        string kingdom = HTrackHelper.getGameEventKingdom(game.Model.GetRoomType());
        string phylum = HTrackHelper.getGameEventPhylum(game.Model);
        return $"{kingdom}/{phylum}/{HTrackHelper.getGameStartClass(game.Model, hunt)}/{HTrackHelper.getGameStartFamily(game.Model, hunt)}";
    }

    /// <summary>
    /// The limits appear as maximum before minimum, 250:100, and the room id as the 3 in
    /// "classic/3".
    /// </summary>
    void Sit(RoomType type)
    {
        game.Get<LobbyModel>().SetRooms([new() { roomID = 3, roomType = type }], level: 5);
        game.Model.RoomId = 3;
        game.Model.maxGameLimit = 250;
        game.Model.minGameLimit = 100;
        game.Model.isTableFastPlay = true;
        game.Model.round = 4;
    }
}
