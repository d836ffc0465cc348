/*
 * Tests the profile panel: friendship, blocking, reports, messages and the way it opens and
 * closes. The panel is mostly opened with UserProfileRequestSignal, which asks the test server for
 * the player, so tests wait for a text or for the loaded Profile before they go on. Many use a
 * second client to see that a change reaches the other player too. Delays, refusals and lost
 * connections are arranged with Server.Do before the step they are meant to disturb.
 */
namespace Quellin.Game.Tests;

public class ProfileTests
{
    [Fact]
    public async Task A_profile_can_send_a_friend_request_and_block_the_player()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        // Gives Ben a number of friends that is easy to recognize: the profile shows 41, then 42
        // with Ann, and 41 again after the block.
        world.Server.Do($"crowd {ben.UserId} 41");
        ann.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        await ann.Until(() => ann.Shows("Add friend"));
        await ann.Run(1);
        ann.Snapshot("lobby-profile");
        Assert.True(ann.Shows("41"));
        ann.Press("Add friend");
        await ben.Until(() => ben.Shows("Guest1001 wants to be your friend."));
        Assert.True(ann.Shows("Waiting"));
        await ben.Run(1);
        ben.Snapshot("lobby-banners");
        ben.Press("Accept");
        await ann.Until(() => ann.Shows("Remove"));
        Assert.True(ann.Shows("42")); // of his friends
        // The server refuses the first attempt to block. The button must then still say "Block",
        // so that the next click can succeed.
        world.Server.Do("refuse 45 2");
        ann.Press("Block");
        await ann.Until(() => ann.Shows(QuellinConstants.ErrorText));
        await ann.Click("Block");
        Assert.False(ann.TryPress("Unblock")); // a double click
        await ben.Until(() => ben.Get<UserModel>().usersBlockedMe.Contains($"{ann.UserId}"));
        await ann.Until(() => ann.Get<UserModel>().friends.Count == 0);
        Assert.True(ann.Shows("Unblock") && ann.Shows("41"));
        await ben.Until(() => ben.Get<UserModel>().friends.Count == 0);
        // The block has ended the friendship on both sides, and a new request is possible only
        // after "Unblock".
        Assert.False(ann.Offers("Add friend"));
        await ann.Click("Unblock");
        await ann.Click("Add friend");
    }

    [Fact]
    public async Task An_open_profile_is_up_to_date_after_a_lost_connection()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        ann.AllowErrors();
        ben.AllowErrors();
        ann.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        await ann.Until(() => ann.Offers("Add friend"));
        // The connection is cut before the friendship is made, so no message can tell Ann's client
        // of it. The open profile has to be fetched again once the connection is back.
        world.Server.Do("cut 2");
        world.Server.Do($"friends {ann.UserId} {ben.UserId}");
        await ann.Until(() => ann.Offers("Remove"));
    }

    [Fact]
    public async Task A_report_of_cheating_contains_the_kind_of_cheating()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        ann.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        await ann.Until(() => ann.Shows("Add friend"));
        ann.Find<Controls.TabBar>()!.Selected = 2;
        await ann.Run(1);
        ann.Snapshot("lobby-profile-cheating");
        await ann.Click("Teams up with opponents");
        await ann.Fill("What happened?", "They showed each other their cards.");
        await ann.Run(0.5);
        ann.Snapshot("lobby-profile-report");
        await ann.Click("Send report");
        await ann.Until(() => ann.Shows("Thanks, your report has been saved on this computer."));
    }

    [Fact]
    public async Task A_late_answer_to_a_report_leaves_the_next_profile_open()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        // The answer is held back long enough for the first profile to be closed and another
        // opened.
        world.Server.Do("http report_user slow 3000");
        await OpenProfile(ben.UserId);
        ann.Find<ProfilePanel>()!.Find<Controls.TabBar>()!.Selected = 2;
        await ann.Click("Teams up with opponents");
        await ann.Fill("What happened?", "They showed each other their cards.");
        await ann.Click("Send report");
        ann.Find<ProfilePanel>()!.Close();
        // Lets the first profile disappear. Both profiles show "Boston", so the next wait could
        // otherwise be satisfied by the old one.
        await ann.Run(0.5);
        await OpenProfile(ann.UserId);
        await ann.Until(() => ann.Shows("Thanks, your report has been saved on this computer."));
        await ann.Run(1);
        // The thanks for the report have arrived, and the profile opened since then must not have
        // been closed by them.
        Assert.True(ann.Shows("Boston"));

        Task OpenProfile(long uid)
        {
            ann.Get<UserProfileRequestSignal>().Dispatch(uid);
            return ann.Until(() => ann.Shows("Boston"));
        }
    }

    [Fact]
    public async Task A_profile_closes_when_it_is_the_players_turn_to_bid()
    {
        await using var world = await World.Open(options => options with { Speed = 0.5 });
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        await world.SeatTogether(ann, ben);
        await ann.Until(() => ann.Get<GameModel>().isGameInProgress);
        ann.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        await ann.Until(() => ann.Shows("Boston"));
        // "Pass" is offered only when Ann has to bid, and by then the profile must have made way.
        await ann.Until(() => ann.Offers("Pass"));
        Assert.Null(ann.Find<ProfilePanel>(panel => panel.IsOpen));
    }

    [Fact]
    public async Task The_second_of_two_quickly_requested_profiles_opens()
    {
        await using var world = await World.Open();
        Client ann = await world.SignedIn(), ben = await world.SignedIn(), cleo = await world.SignedIn();
        world.Server.Do("delay 300");
        ann.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        // Shorter than the server's delay, so the second request is made while the first is still
        // unanswered. The profile that opens in the end has to be Cleo's.
        await ann.Run(0.2);
        ann.Get<UserProfileRequestSignal>().Dispatch(cleo.UserId);
        await ann.Until(() => ann.Find<ProfilePanel>()?.Profile?.user.longUID == cleo.UserId, 5);
    }

    [Fact]
    public async Task Escape_leaves_a_text_field_before_it_closes_the_profile()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        ann.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        await ann.Until(() => ann.Shows("Add friend"));
        ann.Find<Controls.TabBar>()!.Selected = 1;
        await ann.Fill("Write a message", "Are you in for a round tonight?");
        // The first Escape only takes the focus from the field: the panel and the unsent text
        // remain. The second one closes the panel.
        ann.Stage.Type(new KeyPress(Key.Escape));
        await ann.Run(1);
        Assert.Equal("Are you in for a round tonight?", ann.Find<Controls.TextField>()!.Text);
        ann.Stage.Type(new KeyPress(Key.Escape));
        await ann.Until(() => ann.Find<ProfilePanel>() == null);
    }

    [Fact]
    public async Task Unsent_texts_in_a_profile_are_there_again_when_it_is_opened_again()
    {
        const string report = "They showed each other their cards.", message = "Are you in for a round tonight?";
        await using var world = await World.Open();
        Client ann = await world.SignedIn(), ben = await world.SignedIn(), cleo = await world.SignedIn();
        ann.AllowErrors();
        await Open(ben, tab: 2);
        await ann.Click("Teams up with opponents");
        await ann.Fill("What happened?", report);
        SelectTab(1);
        await ann.Fill("Write a message", message);
        await Open(cleo, tab: 1); // over the first one, as from a conversation
        // Ben's draft must not appear in Cleo's profile, as unsent texts belong to the player they
        // were written about.
        Assert.Equal("", Field());
        SelectTab(2);
        // The choice of a kind is on offer again, so the report begun about Ben hasn't been
        // carried over either.
        Assert.True(ann.Offers("Teams up with opponents"));
        ann.Find<ProfilePanel>()!.Close();

        await Open(ben, tab: 1);
        Assert.Equal(message, Field());
        SelectTab(2);
        Assert.Equal(report, Field());
        // Only the first report fails. Its text must be there when the profile is opened again,
        // while the second, successful report clears it and the form starts again with the choice
        // of a kind.
        world.Server.Do("http report_user fail 500");
        await ann.Click("Send report");
        await ann.Until(() => ann.Find<ProfilePanel>() == null);
        await Open(ben, tab: 2);
        Assert.Equal(report, Field());
        await ann.Click("Send report");
        await ann.Until(() => ann.Find<ProfilePanel>() == null);
        await Open(ben, tab: 2);
        Assert.True(ann.Offers("Teams up with opponents"));

        string Field() => ann.Find<Controls.TextField>()!.Text;
        // Looks for the tab bar inside the profile, because other panels have tab bars too.
        void SelectTab(int tab) => ann.Find<ProfilePanel>()!.Find<Controls.TabBar>()!.Selected = tab;

        async Task Open(Client player, int tab)
        {
            ann.Get<UserProfileRequestSignal>().Dispatch(player.UserId);
            // Waits for the right player and not just for a panel, since an earlier profile may
            // still be open.
            await ann.Until(() => ann.Find<ProfilePanel>()?.Profile?.user.longUID == player.UserId);
            await ann.Run(1);
            SelectTab(tab);
        }
    }

    [Theory]
    [InlineData("blocked")]
    [InlineData("befriended")]
    public async Task A_friend_request_disappears_when_it_has_become_useless(string why)
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        ben.Get<AddFriendRequestSignal>().Dispatch(ann.UserId);
        await ann.Until(() => ann.Offers("Accept"));
        await ann.Click("Inbox");
        await ann.Run(1.5);
        ann.Find<InboxPanel>()!.Find<Controls.TabBar>()!.Selected = 1;
        await ann.Until(() => ann.Texts.Count(text => text == "Accept") == 2); // the notification, and the row in the inbox
        // Either Ben blocks Ann, or Ann sends him a request of her own, which makes them friends.
        // In both cases "Accept" has to vanish from the notification and from the inbox.
        if (why == "blocked") ben.Get<BlockUserRequestSignal>().Dispatch(ann.UserId, true);
        else ann.Get<AddFriendRequestSignal>().Dispatch(ben.UserId);
        await ann.Until(() => !ann.Shows("Accept"), 5);
    }

    [Fact]
    public async Task The_players_own_profile_opens_from_the_header()
    {
        await using var world = await World.Open();
        var ann = await world.SignedIn();
        await ann.Click("Profile");
        await ann.Until(() => ann.Shows("Cash:"));
        await ann.Run(1);
        ann.Snapshot("lobby-profile-own");
        Assert.False(ann.Shows("Block"));
    }

    [Fact]
    public async Task A_profile_that_the_server_refuses_does_not_block_the_lobby()
    {
        await using var world = await World.Open();
        var ann = await world.SignedIn();
        // No player has this id, so no profile can open, and the lobby must be usable again two
        // seconds later.
        ann.Get<UserProfileRequestSignal>().Dispatch(987654321);
        await ann.Run(2);
        Assert.True(ann.Offers("Friends"));
    }
}
