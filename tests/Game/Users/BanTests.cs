/*
 * Loads a ban of 60 seconds and then a second answer over it: a valid one replaces it, an empty
 * object lifts it, and a malformed one leaves it.
 */
using System.Text.Json;

namespace Quellin.Game.Tests;

public class BanTests
{
    [Theory]
    [InlineData("""{"solo":7200}""", 7200)]
    [InlineData("{}", 0)]
    [InlineData("[]", 60)]
    [InlineData("""{"solo":null,"voice":"soon"}""", 60)]
    public void Invalid_bans_are_ignored(string bans, int seconds)
    {
        var model = new UserBanModel();
        foreach (string said in new[] { """{"solo":60}""", bans })
            model.Load(JsonSerializer.Deserialize<HttpLoginModelUser>($$"""{"active_bans":{{said}}}""")!.ActiveBans);
        Assert.Equal(seconds, model.SoloTime);
    }
}
