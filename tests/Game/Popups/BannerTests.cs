namespace Quellin.Game.Tests;

public sealed class BannerTests : IDisposable
{
    readonly OfflineGame game = new();
    readonly INotificationService banners;
    readonly Plain plain;
    readonly Invitation invitation;

    public BannerTests()
    {
        banners = game.Get<INotificationService>();
        plain = game.Stage.Root.Add(new Plain(banners));
        invitation = game.Stage.Root.Add(new Invitation(banners));
        game.Get<UserModel>().loginTime = -QuellinConstants.InviteNotificationDelay;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_is_instant_is_shown_at_once_and_the_rest_in_its_order()
    {
        banners.AddNotification("first");
        banners.AddNotification("second");
        Assert.Equal("first", plain.Message);
        banners.AddNotification(new NotificationModel("now") { priority = NotificationPriority.Instant });
        Assert.Equal("now", plain.Message);
        game.Run(11);
        Assert.Equal("second", plain.Message);
    }

    [Fact]
    public void What_is_instant_stands_below_an_invitation_and_costs_nobody_his_answer()
    {
        banners.AddNotification(new NotificationModel("play with me") { type = NotificationType.Invite });
        banners.AddNotification(new NotificationModel("now") { priority = NotificationPriority.Instant });
        game.Run(1);
        Assert.True(invitation.IsVisible);
        Assert.True(plain.Middle.Y >= invitation.Middle.Y + invitation.Size.Y);
    }

    abstract class View(INotificationService banners) : NotificationView(banners)
    {
        public string? Message { get; private set; }

        protected override void SetData(NotificationModel model) => Message = model.message;
    }

    sealed class Plain(INotificationService banners) : View(banners)
    {
        public override NotificationType Type => NotificationType.Default;
    }

    sealed class Invitation(INotificationService banners) : View(banners)
    {
        public override NotificationType Type => NotificationType.Invite;
    }
}
