/*
 * Decides whether a losing player sees a special offer, shows it and starts the purchase. Others
 * fill Products; ShowPopupIfNecessary turns them into a popup and empties the list when it is
 * dismissed. Two counts limit the offers: one in memory for each login, and one in the preferences
 * for each user and day. OnPopupShow raises both, and ShouldSendRequest checks them. Buying shows
 * a loading canvas, which is hidden when the purchase gate is left.
 */
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Offers cheaper packages to a player who has lost. It counts how often that happens and respects the limits.</summary>
public sealed class SpecialOfferController : ILobbyPrompt
{
    const string SpecialOfferViewCountKey = "SpecialOfferViewCount_", SpecialOfferViewDateKey = "SpecialOfferViewDate_";

    readonly UserModel userModel;
    readonly StartPurchaseProductSignal startPurchase;
    readonly ProductModel productModel;
    readonly Preferences preferences;
    readonly TimeProvider clock;
    readonly PopupManager popups;
    readonly Func<CountDownTimer> makeTimer;
    readonly Stage stage;
    readonly LoadingWidgetService loading;
    readonly PurchaseGate gate;
    LoadingWidgetService.Ticket? wait;
    int shownSinceLogin;

    public SpecialOfferController(UserModel userModel, StartPurchaseProductSignal startPurchase, LoginSuccessSignal loggedIn,
        ProductModel productModel, Preferences preferences, TimeProvider clock, PopupManager popups, Func<CountDownTimer> makeTimer,
        Stage stage, LoadingWidgetService loading, PurchaseGate gate)
    {
        this.userModel = userModel;
        this.startPurchase = startPurchase;
        this.productModel = productModel;
        this.preferences = preferences;
        this.clock = clock;
        this.popups = popups;
        this.makeTimer = makeTimer;
        this.stage = stage;
        this.loading = loading;
        this.gate = gate;
        loggedIn.Add((_, _) => shownSinceLogin = 0);
        // The ticket is null until the first Buy, so leaving the gate before that does nothing
        // here.
        gate.Left += () => wait?.Hide();
    }

    /// <summary>The current offers. The store has confirmed all of them.</summary>
    public List<PaymentProduct> Products { get; } = [];

    /// <summary>
    /// Before the server's settings are there, a new SpecialOfferSettings supplies the limits.
    /// </summary>
    SpecialOfferSettings Settings => userModel.gameSettings?.special_offer ?? new();
    /// <summary>
    /// The uid keeps the counts of several players on one device apart. The key is built at each
    /// use and so follows a change of user.
    /// </summary>
    string CountKey => SpecialOfferViewCountKey + userModel.user.uid;
    string DateKey => SpecialOfferViewDateKey + userModel.user.uid;

    /// <summary>Whether another offer may be shown before the next login.</summary>
    public bool CheckSessionCount() => shownSinceLogin < Settings.view_per_session;

    public bool ShouldSendRequest()
    {
        if (!CheckSessionCount()) return false;
        if (preferences.Get(CountKey, 0) < Settings.view_per_day) return true;
        // A day is 24 hours from the first counted offer, not a calendar date: one shown at 20:00
        // keeps a used-up limit in force until 20:00 the next day. Duration drops the sign, so a
        // clock set back by more than a day also ends it.
        bool isSameDay = (clock.GetLocalNow().DateTime - preferences.GetDateTime(DateKey)).Duration() <= TimeSpan.FromDays(1);
        // With the count at 0, the next shown offer becomes the first of a new day and stores its
        // date.
        if (!isSameDay) preferences.Set(CountKey, 0);
        return !isSameDay;
    }

    bool ILobbyPrompt.Show(Action done) => ShowPopupIfNecessary(done);

    /// <summary>
    /// False means that nothing is shown and done will not be called, so the caller has to go on by
    /// itself. After true, done runs when the popup is dismissed.
    /// </summary>
    public bool ShowPopupIfNecessary(Action? done = null)
    {
        if (Products.Count == 0 || !userModel.GameResultHistoryInSameTable.IsLoserInTotal) return false;
        // Cheapest first: the popup shows the first three from left to right and marks the last of
        // them as the best.
        var offers = Products.OrderBy(product => product.real_amount)
            .Select(product => productModel.GetProxyProductWithId(product.item_name))
            .ToList();
        // One offer without store data holds back the whole popup. Products stays filled, so a
        // later call can try again.
        if (offers.Exists(offer => offer?.BillingProduct == null)) return false;
        var popup = new SpecialOfferPopup(offers!, makeTimer(), stage, Buy);
        bool isCounted = false;
        popup.Show(popups, onShow: Count, onDismiss: () =>
        {
            // The offers go before done runs, so a caller that asks again from there doesn't get
            // the same ones.
            ResetProducts();
            done?.Invoke();
        });
        return true;

        void Count()
        {
            if (!isCounted) OnPopupShow(); // it may be shown again after a more urgent popup
            isCounted = true;
        }
    }

    /// <summary>Counts a shown offer for this login and for the day, which begins with the first offer.</summary>
    public void OnPopupShow()
    {
        shownSinceLogin++;
        int today = preferences.Get(CountKey, 0) + 1;
        preferences.Set(CountKey, today);
        // Only the first offer stores the date, so the second and third don't push the end of the
        // day further away.
        if (today == 1) preferences.SetDateTime(DateKey, clock.GetLocalNow().DateTime);
    }

    public void StartPurchase(string productId) =>
        startPurchase.Dispatch(new DeveloperPayload(userModel.user, productId, PurchaseCategory.Lobby, PurchaseType.SpecialOffer));

    public void ResetProducts() => Products.Clear();

    void Buy(string productId)
    {
        if (!gate.IsOpen || gate.IsBanned()) return;
        // Shown before the purchase starts, so that leaving the gate during the dispatch already
        // finds the ticket to hide.
        wait = loading.ShowCanvas();
        StartPurchase(productId);
    }
}
