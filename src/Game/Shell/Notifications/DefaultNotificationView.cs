/*
 * Shows a notification's icon and message, with a button if its action has a title. One instance
 * is used for successive notifications, so SetData sets the icon, action, button and layout anew
 * each time.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A notification with a text and, if needed, a button.</summary>
public sealed class DefaultNotificationView : NotificationView
{
    const float Left = 110, Right = 18, ButtonWidth = 170;

    readonly Label message;
    readonly Button button;
    Icon icon;
    Action? action;

    public DefaultNotificationView(INotificationService notifications) : base(notifications)
    {
        message = Add(new Label("", Look.Text.Label, Palette.Paper, Size.X));
        button = Add(new Button("", Kind.Go, Act) { Size = new(ButtonWidth, 58) }, Place.Right(Right + ButtonWidth / 2));
    }

    public override NotificationType Type => NotificationType.Default;

    protected override bool HasButtons => button.Active;

    protected override void SetData(NotificationModel model)
    {
        icon = model.icon;
        action = model.actionModel?.action;
        button.Text = model.actionModel?.title ?? "";
        // Without a title the button is hidden and HasButtons is false, so a press on the banner
        // closes it without running the action.
        button.Active = button.Text != "";
        // The width left for the message: of 800, 484 remain beside a button and 672 without one.
        float room = Size.X - Left - Right - (button.Active ? ButtonWidth + Right : 0);
        message.Text = model.message;
        message.Size = new(room, message.Size.Y);
        // Places the label by its centre, which is at 110 + 484 / 2 = 352 beside a button.
        message.Place = Place.Left(Left + room / 2);
        Redraw();
    }

    protected override void Draw(SKCanvas canvas) => Banners.Draw(canvas, new(0, 0, Size.X, Size.Y), icon, "");

    void Act()
    {
        action?.Invoke();
        Hide();
    }
}
