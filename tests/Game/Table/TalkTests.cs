using Quellin.Controls;
using Quellin.Look;

namespace Quellin.Game.Tests;

public class TalkTests
{
    [Fact]
    public async Task Words_are_read_beside_the_speaker_and_in_the_history()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        await OpenPanel(anna);
        await anna.Fill("Say something", "<size=90>Hello {0}");
        anna.Stage.Type(new KeyPress(Key.Enter));
        await OpenPanel(ben);
        await ben.Click("Nice Hand");
        string[] lines = ["Guest1001: <size=90>Hello {0}", "Guest1002: Nice Hand"];
        foreach (var player in (Client[])[anna, ben]) await player.Until(() => lines.All(player.Shows));
        anna.Snapshot("table-chat");

        anna.Stage.Type(new KeyPress(Key.Escape)); // leaves the field
        anna.Stage.Type(new KeyPress(Key.Escape));
        await anna.Until(() => !anna.Shows(lines[0]));
        for (int i = 0; i < 3; i++) await ben.Click("Haha");
        await OpenPanel(anna);
        Assert.Equal(3, anna.Texts.Count(text => text == "Guest1002: Haha"));
    }

    [Fact]
    public async Task An_emoji_goes_out_when_its_set_is_unlocked()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        world.Server.Do($"send {anna.UserId} [28,0,1,\"Haha\"]");
        await OpenPanel(anna);
        anna.Find<TabBar>()!.Selected = 1;
        await anna.Click("Smiles");
        await anna.Click("FREE");
        await anna.Run(1);
        anna.Snapshot("table-emoji");
        await anna.Click("Cats");
        await anna.Run(1);
        anna.Snapshot("x-locked");
        Assert.False(anna.TryPress("Loving"));
        await anna.Click("40");
        await anna.Click("Loving");
        await anna.Until(() => anna.Find<SocialPanel>() == null);
        await ben.Until(() => ben.Find<ChatBubble>(bubble => bubble.Children.Count > 0) != null);
        await anna.Run(0.5);
        anna.Snapshot("table-bubbles");
    }

    [Fact]
    public async Task Gifts_are_given()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        await PressSpot(anna, 1);
        await anna.Run(1);
        anna.Snapshot("table-gifts");
        await anna.Click("Chocolates");
        await ben.Run(2);
        ben.Snapshot("x-flight");
        await ben.Run(2);
        ben.Snapshot("x-given");
    }

    static Task PressSpot(Client player, int viewSeat) =>
        player.Until(() => player.TryPress(player.Find<TableScreen>()!.SeatSlot(viewSeat).Find<GiftSpot>()!));

    static async Task OpenPanel(Client player)
    {
        await player.Until(() => player.Find<Button>(button => button.Icon == Icon.Chat) is { } button && player.TryPress(button));
        player.Stage.Move(default); // away from all hints
        await player.Run(1);
    }

    static async Task<(Client, Client)> Seat(World world)
    {
        var anna = await world.SignedIn();
        var ben = await world.SignedIn();
        await world.SeatTogether(anna, ben);
        await anna.Run(2);
        return (anna, ben);
    }
}
