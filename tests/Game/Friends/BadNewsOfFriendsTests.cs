/*
 * Sends a client useless, repeated or incomplete messages about friends and checks that its model
 * stays consistent and that the friends list can still be opened afterwards.
 */
namespace Quellin.Game.Tests;

public class BadNewsOfFriendsTests
{
    [Fact]
    public async Task Invalid_messages_about_friends_change_nothing()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        world.Server.Do($"friends {ann.UserId} {ben.UserId}");
        await ann.Until(() => ann.Get<UserModel>().numberOfOnlineFriends == 1);
        // Sent twice on purpose: the first takes the number of online friends from 1 to 0, and the
        // second must not take it to -1.
        string again = $"[50,0,{ben.UserId},25000,\"Ben\",null,1,0,0,0,0,0,100]";
        string[] news =
        [
            "[34,0,7777,true,true,1]", // of a stranger
            again, again, // offline now
            $"[36,0,[{ben.UserId},\"Ben\",null,1,5,0,0,0],0,1,null,null,1,0,null,null]", // without statistics
            $"[31,0,[{ben.UserId},\"Ben\",null,1,5,0,0,0],99,1,0,0,0,2,500,0,7,-7,0]", // to a room that doesn't exist
            $"[35,0,[null]]",
        ];
        foreach (string message in news) world.Server.Do($"send {ann.UserId} {message}");
        await ann.Run(1);
        Assert.Equal((1, 0), (ann.Get<UserModel>().friends.Count, ann.Get<UserModel>().numberOfOnlineFriends));
        // Opening the list makes it build its rows from the model, which would fail if a bad
        // message had left a broken friend there.
        await ann.Click("Friends");
        await ann.Until(() => ann.Offers("Send coins"));
    }
}
