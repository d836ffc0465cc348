/*
 * Fills in the feedback form as a player would and checks what becomes of the text: it is saved in
 * a folder, kept as a draft or deleted. OpenForm finds the way to the form from the lobby or a
 * table, and Write fills its two fields. Closing the form or failing to send it keeps the draft,
 * sending it clears the message, and a logout deletes it.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public class FeedbackTests
{
    const string Thanks = "Thank you for your feedback.\nIt has been saved on this computer.";

    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task Feedback_is_saved_with_its_screenshot_and_the_log(bool isAtTable)
    {
        // The folder is known only inside the options callback, so it is noted there for reading
        // the saved files later.
        string data = "";
        await using var world = await World.Open(options =>
        {
            data = options.DataFolder;
            return options with { Speed = 1 };
        });
        var player = await world.SignedIn();
        if (isAtTable) await player.EnterTable();
        await OpenForm(player);
        // An empty form can't be sent; the button is offered only after Write.
        Assert.False(player.Offers("Send"));
        Write(player, "ann@example.org", "The cards are\ntoo small.");
        await player.Run(0.2);
        player.Snapshot(isAtTable ? "table-feedback" : "lobby-feedback");
        player.Press("Send");
        await player.Until(() => player.Shows(Thanks));

        // Single also proves that one press of Send made one folder.
        string folder = Assert.Single(Directory.GetDirectories(Path.Combine(data, "feedback")));
        string message = File.ReadAllText(Path.Combine(folder, "message.txt")), logs = File.ReadAllText(Path.Combine(folder, "logs.txt"));
        Assert.Contains($"user: {player.UserId}\nemail: ann@example.org\ncategory: Something isn't working\n", message);
        // The message comes last, after an empty line, and keeps its own line break.
        Assert.EndsWith("\n\nThe cards are\ntoo small.", message);
        Assert.Contains("--- IAP LOGS ---", logs);
        string?[] secrets = [world.Server.SigningKey, player.Get<ServerModel>().Secret, player.Device, "203.0.113.7"];
        Assert.All(secrets, secret => Assert.DoesNotContain(secret!, logs));
        using var screen = SkiaSharp.SKBitmap.Decode(Path.Combine(folder, "screen.jpg"));
        Assert.InRange(screen.Width, 1000, 1280);
    }

    [Fact]
    public async Task Feedback_that_could_not_be_sent_is_kept_in_the_form()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.AllowErrors();
        await OpenForm(player);
        Write(player, "ann@example.org", "It broke.");
        // Escape closes the form without sending. Both fields must be filled when it is opened
        // again.
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Run(1);
        player.Press("Feedback");
        await player.Run(1);
        Assert.Equal(["ann@example.org", "It broke."], player.All<TextField>().Select(field => field.Text));
        world.Server.Do("http send_feedback fail 500");
        player.Press("Send");
        await player.Until(() => player.Shows("An error occurred, please try again later."));
        await player.Run(1);
        // The failure has closed the form, so it is opened again to see whether the draft
        // survived. The fault held for one request, and the next Send succeeds.
        player.Press("Feedback");
        await player.Run(1);
        Assert.Equal(["ann@example.org", "It broke."], player.All<TextField>().Select(field => field.Text));
        player.Press("Send");
        await player.Until(() => player.Shows(Thanks));
        player.Press("Feedback");
        await player.Run(1);
        // After a success the address stays for the next time and the message is gone.
        Assert.Equal(["ann@example.org", ""], player.All<TextField>().Select(field => field.Text));

        player.Stage.Type(new KeyPress(Key.Escape)); // the form goes, the settings stay
        await player.Run(1);
        Assert.True(player.Offers("Log out"));
    }

    [Fact]
    public async Task A_feedback_draft_is_deleted_at_logout()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await OpenForm(player);
        Write(player, "ann@example.org", "It broke.");
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Run(1);
        await player.Click("Log out");
        await player.Run(2);
        // The same client enters the lobby again without a restart, so a draft still in memory
        // would show up in the form.
        await player.EnterLobby();
        await OpenForm(player);
        Assert.Equal("", player.All<TextField>().Last().Text);
    }

    static async Task OpenForm(Client player)
    {
        // TryPress both presses and reports, so the wait repeats it until one button reacts. The
        // button is found by its name or, where it has just a picture, by its icon.
        await player.Until(() => player.TryPress("Settings") ||
            (player.Find<Button>(button => button.Icon == Look.Icon.Settings) is { } tool && player.TryPress(tool)));
        await player.Until(() => player.TryPress("Feedback") || player.TryPress("Send feedback"));
        await player.Run(2);
    }

    static void Write(Client player, string email, string message)
    {
        // Relies on the order of the fields, the address first and the message second, and on no
        // other text field being open.
        var fields = player.All<TextField>().ToList();
        fields[0].Text = email;
        fields[1].Text = message;
    }
}
