using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// Announces an update of the server, or its end. Each player reconnects after a random time, so that the server isn't overloaded.
/// </summary>
public sealed class ServerReleaseNotificationPopup : MessagePopup
{
    const string CompleteText = "Server is updated. All the ongoing games\nare canceled, but your coins have\nstayed the same as before the game.";

    readonly int seconds;

    /// <summary>Announces an update.</summary>
    public ServerReleaseNotificationPopup(ServerReleaseNotificationResponse notice) :
        base("Warning", $"Server will be updated in {notice.remainingMinutes} minute{(notice.remainingMinutes > 1 ? "s" : "")}.", "OKAY", kind: Kind.Primary) =>
        HandlesBackButton = false;

    /// <summary>Announces that the update is complete.</summary>
    public ServerReleaseNotificationPopup(ServerReleaseNotificationResponse notice, Action reconnect) : base("Warning", CompleteText, "", reconnect)
    {
        HandlesBackButton = false;
        Priority = PopupPriority.IMMEDIATE; // another popup may need the connection before it can close
        seconds = Random.Shared.Next(notice.minReconnectTime, Math.Max(notice.minReconnectTime, notice.maxReconnectTime));
        Confirm.Usable = false;
        Show(seconds);
    }

    protected override void OnStart()
    {
        if (!Confirm.Usable) Run(CountDown());
    }

    IEnumerator<Wait> CountDown()
    {
        for (int left = seconds; left > 0; left--)
        {
            Show(left);
            yield return Wait.For(1);
        }
        Show(0);
        Confirm.Usable = true;
    }

    void Show(int left) => Confirm.Text = left > 0 ? $"Reconnect ({left})" : "Reconnect";
}
