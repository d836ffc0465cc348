/*
 * Turns events that can happen in any scene into popups and notifications. The constructor
 * subscribes to the signals and to the browser's failures, and everything else runs from those
 * subscriptions. A notice of a server release passes through OnServerReleaseNotification, which
 * may delay it, to Warn, which replaces the previous warning.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Shows announcements that are important in every scene.</summary>
public sealed class Announcements
{
    const float LoginDelay = 3; // seconds by which an announcement during the login is delayed

    readonly Layers layers;
    readonly KeltraDirector director;
    readonly PopupManager popups;
    readonly INetworkService network;
    /// <summary>
    /// The latest release warning, kept so that a newer one or a disconnection can dismiss it.
    /// </summary>
    Popup? warning;

    public Announcements(Stage stage, Layers layers, KeltraDirector director, PopupManager popups, INetworkService network,
        INotificationService notifications, SocketDisconnectedSignal disconnected, ServerReleaseNotificationSignal serverRelease,
        OpenPaymentBlacklistPopupSignal paymentBan)
    {
        this.layers = layers;
        this.director = director;
        this.popups = popups;
        this.network = network;
        disconnected.Add(_ => warning?.Dismiss()); // a stopped server has a message of its own
        serverRelease.Add(OnServerReleaseNotification);
        paymentBan.Add(OnOpenPaymentBlacklistPopup);
        stage.Browser.Failed += () => notifications.AddNotification("This page needs a browser, but none could be opened.");
    }

    void OnServerReleaseNotification(ServerReleaseNotificationResponse notice)
    {
        // With no scene yet, or during the intro, the warning waits 3 seconds.
        if (director.TopScene is "" or QuellinScenes.IntroScene) layers.TopCanvas.After(LoginDelay, () => Warn(notice));
        else Warn(notice);
    }

    void Warn(ServerReleaseNotificationResponse notice)
    {
        // During the delay the connection may have received another notice, which makes this one
        // outdated. Without a delay the check passes, because
        // ServerReleaseNotificationResponseCommand stores the notice before it dispatches the
        // signal.
        if (network.ServerReleaseNotification != notice) return;
        warning?.Dismiss();
        warning = new ServerReleaseNotificationPopup(notice);
        warning.Show(popups);
    }

    /// <summary>
    /// Isn't kept in the warning field, so a disconnection doesn't close it.
    /// </summary>
    void OnOpenPaymentBlacklistPopup() => new OkCancelPopup(new()
    {
        Title = "SORRY",
        Content = "You are banned from purchasing items.\nIf you have any questions, please send a feedback.",
        OkButtonTitle = "CLOSE",
        CancelButtonTitle = "",
        Kind = Kind.Primary,
    })
    { ClosesWithScene = true }.Show(popups);
}
