using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>A purchase for cash has ended, successfully or not. Views should show again what the player owns.</summary>
public sealed class CashPurchaseEndedSignal : Signal;

/// <summary>Purchases for cash that wait for the server's response. Meanwhile the same item can't be bought again.</summary>
public sealed class CashPurchases
{
    public const string Failed = QuellinConstants.ErrorText;

    const float Timeout = 30;

    readonly Stage stage;
    readonly INetworkService network;
    readonly INotificationService notifications;
    readonly CashPurchaseEndedSignal ended;
    readonly List<Purchase> open = []; // the server answers in this order
    bool mustAsk;

    public CashPurchases(Stage stage, INetworkService network, INotificationService notifications, CashPurchaseEndedSignal ended,
        SocketDisconnectedSignal disconnected, LoginSuccessSignal loggedIn, UserLogoutSignal loggedOut)
    {
        this.stage = stage;
        this.network = network;
        this.notifications = notifications;
        this.ended = ended;
        disconnected.Add(_ => FailAll());
        loggedIn.Add((_, _) => AskIfDue());
        loggedOut.Add(_ => Forget());
    }

    public bool IsOpen(int command, int item) => Find(command, item) != null;

    public void Send(Request request, int item)
    {
        if (IsOpen(request.Command, item)) return;
        var purchase = new Purchase(request.Command, item);
        open.Add(purchase);
        purchase.Timer = stage.Root.After(Timeout, () => Fail(purchase));
        bool isSentNow = network.connectionState.IsConnected() && network.serverSendEnable; // not while the game is still signing in
        if (isSentNow) network.Send(request);
        else FailAll();
    }

    /// <param name="item">Null if the response doesn't contain the item's id.</param>
    public void Succeed(int command, int? item = null)
    {
        if (Find(command, item) is { } purchase) End(purchase);
    }

    /// <param name="isExplained">True if the player is told the reason elsewhere, so no banner is needed.</param>
    public void Refuse(int command, bool isExplained = false)
    {
        if (Find(command) is { } purchase) Fail(purchase, isExplained);
    }

    Purchase? Find(int command, int? item = null) =>
        open.Find(purchase => purchase.Command == command && purchase.Item == (item ?? purchase.Item));

    void Fail(Purchase purchase, bool isExplained = false)
    {
        mustAsk = true;
        End(purchase);
        if (!isExplained) notifications.AddNotification(Failed);
        if (network.connectionState.IsConnected()) AskIfDue();
    }

    void FailAll()
    {
        if (open.Count == 0) return;
        var failed = open[^1];
        foreach (var purchase in open.ToArray())
        {
            if (purchase != failed) End(purchase);
        }
        Fail(failed); // one banner for all
    }

    void End(Purchase purchase)
    {
        purchase.Timer?.Kill();
        open.Remove(purchase);
        ended.Dispatch();
    }

    // A purchase without an answer may have succeeded. Only the server's catalogue shows that.
    void AskIfDue()
    {
        if (mustAsk) network.Send(new GetCashItemsInfoRequest());
        mustAsk = false;
    }

    void Forget()
    {
        foreach (var purchase in open) purchase.Timer?.Kill();
        open.Clear();
        mustAsk = false;
    }

    sealed class Purchase(int command, int item)
    {
        public int Command => command;
        public int Item => item;
        public Motion? Timer { get; set; }
    }
}
