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

    /// <summary>Announces an update.</summary>
    public ServerReleaseNotificationPopup(ServerReleaseNotificationResponse notice) :
        base("Warning", $"Server will be updated in {notice.remainingMinutes} minute{(notice.remainingMinutes > 1 ? "s" : "")}.", "OKAY", kind: Kind.Primary) =>
        HandlesBackButton = false;

    /// <summary>Announces that the update is complete.</summary>
    public ServerReleaseNotificationPopup(ServerReleaseNotificationResponse notice, Action reconnect) : base("Warning", CompleteText, "", reconnect)
    {
        HandlesBackButton = false;
        Priority = PopupPriority.IMMEDIATE; // another popup may need the connection before it can close
        int seconds = Random.Shared.Next(notice.minReconnectTime, Math.Max(notice.minReconnectTime, notice.maxReconnectTime));
        var countdown = Add(new Countdown());
        countdown.Ticked += Show;
        Show(seconds);
        countdown.Start(seconds);
    }

    void Show(long left)
    {
        Confirm.Text = left > 0 ? $"Reconnect ({left})" : "Reconnect";
        Confirm.Usable = left == 0;
    }
}
