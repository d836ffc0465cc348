namespace Quellin.Game;

/// <summary>The button of a message that invites to the event.</summary>
public sealed class TreasureHuntBehaviour(TreasureHuntModel hunt, INotificationService notifications, TreasureHuntEntrance entrance) :
    InboxAbstractBehaviour
{
    public override void OnButtonClick()
    {
        if (hunt.IsEnabled) entrance.Enter();
        else notifications.AddNotification("There is no active Treasure Hunt Event!");
    }

    protected override void Prepare() => ActionButton.Text = "TREASURE HUNT";
}
