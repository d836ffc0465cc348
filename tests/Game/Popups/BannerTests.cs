/*
 * Checks how the notification service queues banners and hands them to the views: their order,
 * repeated messages, banners without a working view and clicks on a banner's button. It runs on an
 * OfflineGame, whose time passes only in Run. The small views at the end stand in for real ones
 * and record the message they were given, while the tests of the button replace Plain with the
 * real DefaultNotificationView.
 */
namespace Quellin.Game.Tests;

public sealed class BannerTests : IDisposable
{
    readonly OfflineGame game = new();
    readonly INotificationService banners;
    readonly Plain plain;
    readonly FriendRequest request;

    public BannerTests()
    {
        banners = game.Get<INotificationService>();
        plain = game.Stage.Root.Add(new Plain(banners));
        request = game.Stage.Root.Add(new FriendRequest(banners));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_instant_banner_is_shown_first_and_the_others_in_order()
    {
        banners.AddNotification("first");
        banners.AddNotification("second");
        Assert.Equal("first", plain.Message);
        // The instant banner takes the place of the first one at once, while the second keeps
        // waiting for its turn.
        banners.AddNotification(new NotificationModel("now") { priority = NotificationPriority.Instant });
        Assert.Equal("now", plain.Message);
        game.Run(11);
        Assert.Equal("second", plain.Message);
    }

    [Fact]
    public void A_repeated_message_is_shown_once_but_longer()
    {
        // The message comes at 0 and at 8 seconds. The banner must still be there at 16 seconds
        // and gone at 20, so the repetition prolongs it.
        for (int i = 0; i < 2; i++)
        {
            banners.AddNotification("An error occurred");
            game.Run(8);
        }
        Assert.True(plain.IsVisible);
        game.Run(4);
        Assert.False(plain.IsVisible);
    }

    [Fact]
    public void An_instant_banner_does_not_cover_a_friend_request()
    {
        banners.AddNotification(new NotificationModel("play with me") { type = NotificationType.FriendRequest });
        banners.AddNotification(new NotificationModel("now") { priority = NotificationPriority.Instant });
        game.Run(1);
        Assert.True(request.IsVisible);
        // Y grows downwards, so the instant banner must lie at least a whole height of the request
        // below it.
        Assert.True(plain.Middle.Y >= request.Middle.Y + request.Size.Y);
    }

    [Fact]
    public void A_banner_that_cannot_be_shown_does_not_block_the_next_one()
    {
        var broken = game.Stage.Root.Add(new Broken(banners));
        banners.AddNotification(new NotificationModel("no data") { type = broken.Type });
        // The test adds no view for Invite. This banner and the one whose view throws must both be
        // passed over, without any time going by.
        banners.AddNotification(new NotificationModel("no view") { type = NotificationType.Invite });
        banners.AddNotification("last");
        Assert.False(broken.IsVisible);
        Assert.Equal("last", plain.Message);
    }

    [Fact]
    public void A_double_click_on_the_button_acts_once()
    {
        int clicks = 0;
        // Plain has the same type as the real view added next and shows no button, so it has to
        // make way.
        banners.UnregisterNotificationView(plain.Type);
        game.Stage.Root.Add(new DefaultNotificationView(banners));
        for (int i = 1; i <= 2; i++) // the next one can be pressed again
        {
            banners.AddNotification(new NotificationModel("A present") { actionModel = new("COLLECT", () => clicks++) });
            game.Run(1);
            game.Press("COLLECT");
            game.Run(0.1);
            // Tap only sends the click to the button's place. Press would first insist that the
            // button can be hit there, which needn't hold for a banner that has just been used.
            game.Tap(game.All<Controls.Button>().Single(button => button.Text == "COLLECT"));
            game.Run(1);
            Assert.Equal(i, clicks);
        }
    }

    [Theory]
    [InlineData(0.9)] // the button is pressed just before the banner leaves
    [InlineData(1.1)]
    public void A_button_counts_while_its_banner_slides_away(double pressedAfter)
    {
        int clicks = 0;
        banners.UnregisterNotificationView(plain.Type);
        game.Stage.Root.Add(new DefaultNotificationView(banners));
        // The banner leaves after 0.7 seconds, so at 0.9 or 1.1 its button is still there to be
        // pressed.
        banners.AddNotification(new NotificationModel("A present") { visibleTimeout = 0.7f, actionModel = new("COLLECT", () => clicks++) });
        game.Run(pressedAfter);
        // The point is kept, because the button may move on between press and release. The click
        // must count although it ends where the button was.
        var point = game.All<Controls.Button>().Single().Middle;
        game.Stage.Press(point);
        game.Run(0.3);
        game.Stage.Release(point);
        game.Run(1);
        Assert.Equal(1, clicks);
        Assert.Empty(game.All<Controls.Button>());
    }

    /// <summary>
    /// Message holds the last banner given to the view and isn't cleared when it hides, so tests
    /// that care about hiding look at IsVisible.
    /// </summary>
    abstract class View(INotificationService banners) : NotificationView(banners)
    {
        public string? Message { get; private set; }

        protected override void SetData(NotificationModel model) => Message = model.message;
    }

    sealed class Plain(INotificationService banners) : View(banners)
    {
        public override NotificationType Type => NotificationType.Default;
    }

    sealed class FriendRequest(INotificationService banners) : View(banners)
    {
        public override NotificationType Type => NotificationType.FriendRequest;
    }

    /// <summary>
    /// Fails as a view does whose banner carries the wrong data. It has a type of its own, so that
    /// Plain still gets the others.
    /// </summary>
    sealed class Broken(INotificationService banners) : NotificationView(banners)
    {
        public override NotificationType Type => NotificationType.RoomUnlocked;

        protected override void SetData(NotificationModel model) => throw new InvalidCastException();
    }
}
