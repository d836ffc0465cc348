/*
 * Plays the Facebook features through complete clients that talk to a test server. SignedIn turns
 * a new guest into a Facebook user through the login dialog, with or without the permission to see
 * friends. The tests then work the dialogs for invitations, requests and gifts by the texts on
 * their buttons. Changes made with Server.Do reach a client over the connection, so the tests wait
 * with Until before they check or go on.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public class FacebookTests
{
    [Fact]
    public async Task Facebook_friends_are_listed_with_the_players_permission_and_can_be_invited()
    {
        await using var world = await World.Open();
        // The name looks like markup for text size and has to arrive in the model unchanged.
        var ann = await SignedIn(world, "Ann <size=99>", sharesFriends: false);
        Assert.Equal("Ann <size=99>", ann.Get<UserModel>().user.first_name);
        world.Server.Do($"crowd {ann.UserId} 3 facebook");
        var ben = await world.SignedIn();
        world.Server.Do($"friends {ann.UserId} {ben.UserId}");
        await ann.Until(() => ann.Get<UserModel>().numberOfOnlineFriends == 1);
        // The model already counts Ben, but the button stays empty until the permission is
        // granted; after that it shows "1".
        Assert.Equal("", OnlineFriends()); // the list doesn't show him either

        await OpenInvitation(ann);
        await ann.Click("Facebook");
        await ann.Click("Cancel");
        await ann.Until(() => ann.Shows("Permission is not granted. Please make sure you have checked friend list permission."));
        // Refusing the permission leaves the invitation open, so the same button can ask again.
        await ann.Click("Facebook");
        await ann.Click("Allow");
        // Three friends from the crowd and Ben.
        await ann.Until(() => ann.Get<UserModel>().friends.Count == 4);
        await ann.Until(() => OnlineFriends() == "1");
        await ann.Click("Facebook");
        await ann.Until(() => ann.Find<FacebookRequestDialog>() != null);
        await ann.Run(1);
        ann.Snapshot("facebook-request");
        await ann.Click(ann.Get<UserModel>().friends[^1].first_name!);
        await ann.Click("Send");
        await ann.Run(1);

        // After a restart the player must still be a Facebook user without logging in again.
        ann.Restart();
        await ann.EnterLobby();
        Assert.True(ann.Get<UserModel>().user.isFacebookUser);

        string OnlineFriends() => ann.Find<FooterButton>(button => button.Name == "Friends")!.News;
    }

    [Fact]
    public async Task A_friend_can_be_asked_for_an_object()
    {
        await using var world = await World.Open();
        var ann = world.Join(hasFacebook: true);
        await ann.EnterLobby();
        List<FacebookResult> results = [];
        Ask();
        await ann.Until(() => ann.Shows("Asks 2 friends for heart-7"));
        Assert.True(ann.Shows("Two more steps!"));
        await ann.Run(1);
        ann.Snapshot("facebook-object");
        await ann.Click("Send");
        await ann.Until(() => results.Count == 1);
        Ask();
        await ann.Click("Cancel");
        await ann.Until(() => results.Count == 2);
        // The first request was sent, with an id and both receivers. The second was cancelled and
        // has neither; a missing list of receivers is joined to an empty text.
        Assert.Equal([(false, true, "11,12"), (true, false, "")],
            results.Select(result => (result.IsCancelled, result.RequestId != "", string.Join(',', result.To ?? []))));

        void Ask() => ann.Get<IFacebookService>().SendAppRequest(
            "Two more steps!", OGActionType.AskFor, "heart-7", ["11", "12"], "step 9", "Help me", results.Add);
    }

    [Fact]
    public async Task All_coins_can_be_accepted_again_after_the_dialog_has_closed_with_its_scene()
    {
        await using var world = await World.Open();
        var ann = await SignedIn(world, "Ann", sharesFriends: true);
        world.Server.Do($"crowd {ann.UserId} 3 facebook");
        await Accept();
        await ann.Until(() => ann.Find<FacebookRequestDialog>() != null);
        // Changes the scene while the request dialog is still open, so the first acceptance never
        // gets an answer from it. This must not keep the second one from working.
        await ann.EnterTable();
        ann.Get<LeaveTableRequestSignal>().Dispatch();
        await ann.Run(5);
        await ann.EnterLobby();

        world.Server.Do("days 1");
        // Read after the first round, so the rise of 300 has to come from the second acceptance.
        long chips = ann.Get<UserModel>().user.chips;
        await Accept();
        await ann.Until(() => ann.Get<UserModel>().user.chips == chips + 300);

        // Gives the player new coins on the server before opening the inbox, so both rounds have
        // something to accept.
        async Task Accept()
        {
            world.Server.Do($"coins {ann.UserId}");
            await ann.GoHome();
            ann.Press("Inbox");
            await ann.Until(() => ann.Shows("Notifications"));
            ann.Find<TabBar>()!.Selected = 1;
            await ann.Click("Accept and send to all");
        }
    }

    static async Task<Client> SignedIn(World world, string name, bool sharesFriends)
    {
        var client = world.Join(hasFacebook: true);
        await client.EnterLobby();
        await client.Click("Friends");
        await client.Click("Log in with Facebook");
        // The permission is ticked at first, so a click takes it away.
        if (!sharesFriends) await client.Click("Let the game see my friends");
        await client.Fill("Name", name);
        await client.Click("Log in");
        await client.Click("Move");
        // The player is already logged in as a guest, so only the second condition shows that the
        // move to Facebook is complete.
        await client.Until(() => client.Get<UserModel>() is { IsUserLoggedIn: true, user.isFacebookUser: true });
        return client;
    }

    /// <summary>
    /// Opens the invitation by its signal and returns once its buttons can be used; "Twitter"
    /// stands for them all.
    /// </summary>
    static async Task OpenInvitation(Client client)
    {
        client.Get<InGameNotificationInviteFriendsSignal>().Dispatch();
        await client.Until(() => client.Offers("Twitter"));
    }
}
