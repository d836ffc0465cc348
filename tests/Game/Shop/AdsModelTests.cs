/*
 * Reads video settings with one broken part each and checks the next reward of the lobby, which is
 * null if nothing usable is left.
 */
using System.Text.Json;

namespace Quellin.Game.Tests;

/// <summary>
/// A limit of "many" doesn't spoil the reward of 250. After nine claims the list [100, 150] stays
/// at its last entry.
/// </summary>
public class AdsModelTests
{
    /// <summary>Whatever is wrong costs itself only, never the login.</summary>
    [Theory]
    [InlineData("""{ "ads": 5 }""", null)]
    [InlineData("""{ "ads": { "placement_data": [], "completed_data": "no" } }""", null)]
    [InlineData("""{ "ads": { "placement_data": { "lobby": 7, "rooms": {} } } }""", null)]
    [InlineData("""{ "ads": { "placement_data": { "lobby": { "limit": "many", "left": 2, "reward": 250, "rewards": 5, "show": true } } } }""", 250)]
    [InlineData("""{ "ads": { "placement_data": { "lobby": { "claim": 9, "rewards": [100, 150] } } } }""", 150)]
    public void Invalid_video_settings_do_not_affect_the_others(string popups, int? reward) =>
        Assert.Equal(reward, JsonSerializer.Deserialize<PopupData>(popups)!.ads?.placement_data?.lobby?.NextReward);
}
