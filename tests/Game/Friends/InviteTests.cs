/*
 * Follows an invitation to a table from one client to another through the test server. Invite
 * brings every test to the same point: Ann sits at a private table and Ben sees her invitation in
 * the lobby. From there it is accepted in the lobby, accepted during the tutorial, or sent again
 * and delivered too late. Whether an acceptance worked is checked on the server, which must have
 * both players at the same table.
 */
namespace Quellin.Game.Tests;

public class InviteTests
{
    /// <summary>
    /// Names the first player who signs in, so Invite has to sign Ann in before Ben.
    /// </summary>
    const string Invitation = "Guest1001 invited you to a table.";

    [Fact]
    public async Task An_invitation_shows_the_bet_and_leads_to_the_table()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (ann, ben) = await Invite(world);
        await ben.Run(1);
        ben.Snapshot("lobby-invitation");
        // The button counts down from 10, and one second has passed.
        Assert.True(ben.Shows("ACCEPT (9)"));
        ben.Press("ACCEPT (9)");
        await ben.Until(() => ben.Scene == QuellinScenes.GameScene);
        Assert.Equal(world.Server.TableOf(ann.UserId), world.Server.TableOf(ben.UserId));

        await ben.Run(1);
        // The second before this gives the button time to exist, as Find may not return null here;
        // the loop then repeats the press until it is accepted.
        await ben.Until(() => ben.TryPress(ben.Find<Controls.Button>(button => button.Hint == "Chat")!));
        ben.Find<SocialPanel>()!.Find<Controls.TabBar>()!.Selected = 2;
        await ben.Run(1);
        ben.Snapshot("table-players");
        await ben.Click("Guest1001");
        await ben.Until(() => ben.Shows("Add friend"));
    }

    [Fact]
    public async Task An_invitation_accepted_in_the_tutorial_leads_to_the_table()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (ann, ben) = await Invite(world);
        ben.Get<OpenTutorialSignal>().Dispatch(TutorialView.OpenedFrom.HowToPlay);
        // The tutorial must be open before the invitation is accepted, or the test would only
        // repeat the one in the lobby.
        await ben.Until(() => ben.Find<TutorialView>() != null);
        await ben.Until(() => Accepts(ben));
        await ben.Until(() => ben.Scene == QuellinScenes.GameScene);
        Assert.Equal(world.Server.TableOf(ann.UserId), world.Server.TableOf(ben.UserId));
    }

    [Fact]
    public async Task An_invitation_that_arrives_too_late_is_not_shown()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (ann, ben) = await Invite(world);
        // The first invitation has the same text, so it must be gone before the second is sent;
        // otherwise the last check could not tell them apart.
        await ben.Until(() => !ben.Shows(Invitation));
        ben.Get<INetworkService>().serverReceiveEnable = false; // as while a scene changes
        ann.Get<InviteUserRequestSignal>().Dispatch(ben.UserId);
        // Longer than the ten seconds an invitation lasts, so it has expired by the time Ben's
        // client receives it.
        await ben.Run(11);
        ben.Get<INetworkService>().serverReceiveEnable = true;
        await ben.Run(1);
        Assert.False(ben.Shows(Invitation));
    }

    /// <returns>A player at a table of his own, and one in the lobby who sees his invitation.</returns>
    static async Task<(Client Ann, Client Ben)> Invite(World world)
    {
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        foreach (var client in new[] { ann, ben }) world.Server.Do($"level {client.UserId} 9");
        ben.Restart();
        await ben.EnterLobby();
        await ben.Run(QuellinConstants.InviteNotificationDelay);
        await OpenPrivateTable(ann);
        ann.Get<InviteUserRequestSignal>().Dispatch(ben.UserId);
        await ben.Until(() => ben.Shows(Invitation));
        return (ann, ben);
    }

    // The button counts the seconds.
    static bool Accepts(Client player) => Enumerable.Range(1, 10).Any(seconds => player.TryPress($"ACCEPT ({seconds})"));

    /// <summary>
    /// Enters the room, gives that a second, and then creates the table through signals instead of
    /// the lobby's buttons. It returns only in the game scene, since Ann needs a table to invite
    /// anyone to.
    /// </summary>
    static async Task OpenPrivateTable(Client client)
    {
        client.Get<JoinRoomRequestSignal>().Dispatch(7);
        await client.Run(1);
        client.Get<CreateTableRequestSignal>().Dispatch(new() { gameType = GameType.Quellin, betAmount = 2500, isPrivate = 1 });
        await client.Until(() => client.Scene == QuellinScenes.GameScene);
    }
}
