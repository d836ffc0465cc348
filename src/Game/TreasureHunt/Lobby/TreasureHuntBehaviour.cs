namespace Quellin.Game;

/// <summary>The button of a message that invites to the event.</summary>
public sealed class TreasureHuntBehaviour(TreasureHuntModel hunt, INotificationService notifications, JoinTreasureHuntRequestSignal join) :
    InboxAbstractBehaviour
{
    public override void OnButtonClick()
    {
        if (!hunt.IsEnabled)
        {
            notifications.AddNotification("There is no active Treasure Hunt Event!");
            return;
        }
        ActionButton.Usable = false;
        join.Dispatch();
    }

    protected override void Prepare() => ActionButton.Text = "TREASURE HUNT";
}
