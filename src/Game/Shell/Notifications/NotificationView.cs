using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The base class of all notifications. It slides in from above, and out when its time is over or the player closes it.</summary>
public abstract class NotificationView : Node
{
    const float Shown = -64, Hidden = 80, RowHeight = 108, SlideTime = 0.3f;

    readonly INotificationService notifications;
    Motion? slide;
    Routine? leaving;

    protected NotificationView(INotificationService notifications)
    {
        this.notifications = notifications;
        Size = new(800, 100);
        Place = Place.Top(-Hidden);
        Solid = true;
        Active = false;
        notifications.RegisterNotificationView(this);
    }

    public abstract NotificationType Type { get; }
    public bool IsVisible => Active;

    /// <summary>The row, counted from the window's upper edge.</summary>
    public int Row { get; private set; }

    public void Show(NotificationModel model, int row)
    {
        Stop();
        Row = row;
        Active = Touchable = true;
        TrySetData(model);
        var steps = new Timeline(this).Append(MoveYTo(Shown - row * RowHeight, SlideTime));
        slide = model.visibleTimeout > 0 ? steps.Wait(model.visibleTimeout).Call(Leave) : steps;
    }

    public void Hide()
    {
        if (!IsVisible) return;
        Touchable = false; // a double click must not act twice
        Leave();
    }

    protected abstract void SetData(NotificationModel model);

    /// <summary>If there is nothing to press on it, a click closes it, because it may cover what the player wants to reach.</summary>
    protected virtual bool HasButtons => true;

    protected override bool OnPress(Pointer pointer)
    {
        if (!HasButtons) Hide();
        return true;
    }

    protected override void OnDestroy() => notifications.UnregisterNotificationView(Type);

    // A notification that can't be shown must not stay there half filled: the next ones wait until it is gone.
    void TrySetData(NotificationModel model)
    {
        try { SetData(model); }
        catch
        {
            Active = false;
            throw;
        }
    }

    void Stop()
    {
        slide?.Kill();
        slide = null;
        leaving?.Stop();
    }

    void Leave()
    {
        Stop();
        leaving = Run(SlideOut());
    }

    // It stops while one of its buttons is pressed, so that the click isn't lost.
    IEnumerator<Wait> SlideOut()
    {
        do
        {
            bool isPressed = Stage!.Pointer.Holder?.IsBelow(this) == true;
            if (isPressed)
            {
                slide?.Kill();
                slide = null;
            }
            else slide ??= MoveYTo(Hidden, SlideTime);
            yield return Wait.Frame;
        }
        while (slide is not { Ended: true });
        OnHide();
    }

    void OnHide()
    {
        Active = false;
        notifications.ShowNextNotification();
    }
}
