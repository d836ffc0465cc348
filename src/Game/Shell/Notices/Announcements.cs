using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>What players have to know in whatever scene they are.</summary>
public sealed class Announcements
{
    const float LookAround = 3; // seconds for those who have just come

    readonly Layers layers;
    readonly KeltraDirector director;
    readonly PopupManager popups;
    readonly INetworkService network;
    readonly SocketDisconnectedSignal disconnected;

    public Announcements(Layers layers, KeltraDirector director, PopupManager popups, INetworkService network, SocketDisconnectedSignal disconnected,
        ServerReleaseNotificationSignal serverRelease, OpenPaymentBlacklistPopupSignal paymentBan)
    {
        (this.layers, this.director, this.popups) = (layers, director, popups);
        (this.network, this.disconnected) = (network, disconnected);
        serverRelease.Add(OnServerReleaseNotification);
        paymentBan.Add(OnOpenPaymentBlacklistPopup);
    }

    void OnServerReleaseNotification(ServerReleaseNotificationResponse notice)
    {
        if (director.TopScene is "" or QuellinScenes.IntroScene) layers.TopCanvas.After(LookAround, () => Warn(notice));
        else Warn(notice);
    }

    // When the server stops, there is other news.
    void Warn(ServerReleaseNotificationResponse notice)
    {
        if (network.ServerReleaseNotification != notice) return;
        var popup = new ServerReleaseNotificationPopup(notice);
        disconnected.AddOnce(_ => popup.Dismiss());
        popup.Show(popups);
    }

    void OnOpenPaymentBlacklistPopup() => new OkCancelPopup(new()
    {
        Title = "SORRY",
        Content = "You are banned from purchasing items.\nIf you have any questions, please send a feedback.",
        OkButtonTitle = "CLOSE",
        CancelButtonTitle = "",
        Kind = Kind.Primary,
    }).Show(popups);
}
