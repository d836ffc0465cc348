using Quellin.Engine;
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
    Popup? warning;

    public Announcements(Stage stage, Layers layers, KeltraDirector director, PopupManager popups, INetworkService network,
        INotificationService notifications, SocketDisconnectedSignal disconnected, ServerReleaseNotificationSignal serverRelease, OpenPaymentBlacklistPopupSignal paymentBan)
    {
        (this.layers, this.director, this.popups, this.network) = (layers, director, popups, network);
        disconnected.Add(_ => warning?.Dismiss()); // when the server stops, there is other news
        serverRelease.Add(OnServerReleaseNotification);
        paymentBan.Add(OnOpenPaymentBlacklistPopup);
        stage.Browser.Failed += () => notifications.AddNotification("This page needs a browser, and none could be opened.");
    }

    void OnServerReleaseNotification(ServerReleaseNotificationResponse notice)
    {
        if (director.TopScene is "" or QuellinScenes.IntroScene) layers.TopCanvas.After(LookAround, () => Warn(notice));
        else Warn(notice);
    }

    void Warn(ServerReleaseNotificationResponse notice)
    {
        if (network.ServerReleaseNotification != notice) return;
        warning?.Dismiss();
        warning = new ServerReleaseNotificationPopup(notice);
        warning.Show(popups);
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
