/*
 * Runs the checks of UsedScreens and Crossing with fixed seeds. Befriend prepares both: two
 * signed-in clients that are friends at level 9, the first of them restarted and back in the
 * lobby.
 */
namespace Quellin.Game.Tests;

/// <summary>Short runs of two questions that the roaming player of tools/Player asks for hours.</summary>
public class RoamingTests
{
    [Theory]
    [InlineData(1), InlineData(2)]
    public async Task A_used_screen_shows_the_same_as_in_a_game_that_was_just_started(int seed)
    {
        await using var world = await World.Open();
        var (player, ann) = await Befriend(world);
        // The messages and the gift give the player's screens something to show before they are
        // compared.
        for (int i = 0; i < 3; i++) ann.Get<InboxService>().SendMessage(player.UserId, $"Message {i}");
        world.Server.Do($"mail {player.UserId} gift");
        Assert.Empty(await UsedScreens.Compare(player, new(seed), count: 6));
    }

    [Theory]
    [InlineData(2), InlineData(3)]
    public async Task The_lobby_works_after_any_event_on_any_screen(int seed)
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (player, ann) = await Befriend(world);
        var crossing = new Crossing(world, player, ann, new(seed));
        for (int i = 0; i < 6; i++)
        {
            // Play returns an empty string if nothing went wrong, otherwise the text to report.
            // The six steps share one world and one Crossing, so a later one meets what the
            // earlier ones left behind.
            string fault = await crossing.Play();
            Assert.True(fault == "", fault);
        }
    }

    static async Task<(Client, Client)> Befriend(World world)
    {
        Client player = await world.SignedIn(), friend = await world.SignedIn();
        foreach (var client in new[] { player, friend })
        {
            client.AllowErrors(); // lost connections cause some
            world.Server.Do($"level {client.UserId} 9"); // for invitations
        }
        world.Server.Do($"friends {player.UserId} {friend.UserId}");
        player.Restart(); // so that it knows the level
        await player.EnterLobby();
        return (player, friend);
    }
}
