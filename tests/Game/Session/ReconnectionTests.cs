/*
 * Interrupts the connection while a form or panel is open and checks that the login that follows
 * leaves it as it was. Every test gets its own world and signed-in player from InitializeAsync.
 * Reconnect orders the fault and returns when the player is back.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>After a lost connection the player finds what he was using.</summary>
public sealed class ReconnectionTests : IAsyncLifetime
{
    World world = null!;
    Client player = null!;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open(options => options with { Speed = 0.2 }); // no bid comes in between
        player = await world.SignedIn();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Theory]
    [InlineData("drop 1001")]
    [InlineData("cut 2")] // long enough for the turning coin
    public async Task The_feedback_form_keeps_text_and_focus_after_a_reconnection(string fault)
    {
        player.AllowErrors();
        player.Press("Settings");
        await player.Click("Feedback");
        await player.Run(1);
        // The field is found once and used again after the reconnection, so the test also fails if
        // the form is replaced by a new one.
        var message = player.Find<TextField>(field => field.MultiLine)!;
        player.TryPress(message);
        player.Stage.Type("It begins");
        await Reconnect(fault);
        // Nothing is pressed before typing. The words reach the field only if it still has the
        // focus.
        player.Stage.Type(" and ends.");
        Assert.Equal("It begins and ends.", message.Text);

        // Settings and the form are two panels. The first Escape leaves both open, the second
        // closes the form and the third the settings.
        foreach (int panels in (int[])[2, 1, 0]) // the first press leaves the text field
        {
            player.Stage.Type(new KeyPress(Key.Escape));
            await player.Run(1);
            Assert.Equal(panels, player.All<FramedPanel>().Count());
        }
    }

    [Fact]
    public async Task The_bet_panel_stays_open_after_a_reconnection()
    {
        player.ChooseRoom("Classic");
        await player.Run(1);
        await Reconnect("drop 1001");
        Assert.True(player.Find<ClassicRoomController>()!.IsOpen);
    }

    [Fact]
    public async Task Gifts_and_inbox_stay_open_after_a_reconnection_at_a_table()
    {
        await player.EnterTable();
        await player.Until(() => player.Get<GameModel>().isGameInProgress);
        player.Get<ShowGiftPanelSignal>().Dispatch(1);
        await Reconnect("drop 1001");
        Assert.True(player.Find<GiftsPanel>()!.IsOpen);

        player.Get<OpenInboxSignal>().Dispatch();
        await Reconnect("drop 1001");
        Assert.True(player.Find<InboxPanel>()!.IsOpen);
    }

    async Task Reconnect(string fault)
    {
        bool isBack = false;
        // The handler is added before the fault is ordered, so that even a very quick login is
        // noticed.
        player.Get<LoginSuccessSignal>().AddOnce((_, _) => isBack = true);
        world.Server.Do(fault);
        await player.Until(() => isBack);
        await player.Run(2);
    }
}
