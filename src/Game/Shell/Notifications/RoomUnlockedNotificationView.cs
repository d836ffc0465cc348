/*
 * Shows a message beside a padlock that shakes, opens and bounces. The base class slides the
 * banner, while SetData starts a separate timeline on the sign. SetOpen switches the state that
 * DrawLock reads when it paints.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Tells the player that he has unlocked a room. A padlock opens beside the message.</summary>
public sealed class RoomUnlockedNotificationView : NotificationView
{
    const float Left = 110, Right = 18, OpenAfter = 0.6f;

    readonly Label message;
    readonly Drawing sign;
    bool isOpen;

    public RoomUnlockedNotificationView(INotificationService notifications) : base(notifications)
    {
        float room = Size.X - Left - Right;
        message = Add(new Label("", Text.Label, Palette.Paper, room), Place.Left(Left + room / 2));
        sign = Add(new Drawing(76, 76, DrawLock), Place.Left(54));
    }

    public override NotificationType Type => NotificationType.RoomUnlocked;

    /// <summary>
    /// With no buttons, a press anywhere on the banner closes it.
    /// </summary>
    protected override bool HasButtons => false;

    protected override void SetData(NotificationModel model)
    {
        message.Text = model.message;
        SetOpen(false);
        // The view is used again for later notifications, so motions left from an earlier one are
        // ended before the new timeline starts.
        sign.CompleteMotions();
        // Six swings of 0.1 seconds fill OpenAfter. Their number is even, so going back and forth
        // ends upright. Then the lock opens and the sign grows to 1.25 and springs back to 1.
        new Timeline(sign)
            .Append(sign.TurnTo(new(0, 0, 14), OpenAfter / 6).Repeat(Loop.BackAndForth, 6))
            .Call(() => SetOpen(true))
            .Append(sign.ScaleTo(1.25f, 0.12f))
            .Append(sign.ScaleTo(1, 0.4f, Ease.ElasticOut));
    }

    protected override void Draw(SKCanvas canvas) => Surfaces.Solid(canvas, new(0, 0, Size.X, Size.Y));

    void SetOpen(bool isOpen)
    {
        this.isOpen = isOpen;
        // The field alone changes nothing on the screen until the sign is painted again.
        sign.Redraw();
    }

    void DrawLock(SKCanvas canvas, SKRect area)
    {
        Brush.Disc(canvas, area.MidX, area.MidY, area.Width / 2, Palette.Gold, Palette.Amber);
        Icons.Draw(canvas, isOpen ? Icon.Unlock : Icon.Lock, area.MidX, area.MidY, 42, Palette.Cocoa);
    }
}
