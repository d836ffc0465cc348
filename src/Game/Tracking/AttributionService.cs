/*
 * Passes the start, the user and events on to the attribution layer, and reports an install to the
 * game's server. The public methods do their work inside Try, so a fault of the layer is logged
 * and doesn't reach the caller. The first Start, unless tracking is to stop, also leads to
 * NotifyBackendRoutine, which waits for the layer's id and sends it. What must outlast a run of
 * the game is kept in the preferences.
 */
using System.Globalization;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

public sealed class AttributionService(IAttributionLayer layer, Preferences preferences, QuellinHttpClient http,
    HttpRequestManager requests, IRoutineRunner runner, IKeltraLogger logger) : IAttributionService
{
    const int MaxIdChecks = 5, MaxRetries = 2;
    const double IdCheckDelay = 3, RetryDelay = 60; // seconds

    bool started;
    int retries;

    public void Start(string token, AttributionEnvironment environment, bool stopTracking) => Try(() =>
    {
        bool isFirst = !started;
        started = true;
        // Later calls can still make the layer forget the device, but they neither start it again
        // nor repeat the install event.
        if (isFirst) layer.Start(token, environment, line => logger.I(line));
        if (stopTracking) layer.ForgetDevice(); // also if another player has signed in before
        else if (isFirst) SendPostInstallEvent();
    });

    public void SetUser(long hvid) => Try(() => layer.SetSessionParameter("hvid", hvid.ToString(CultureInfo.InvariantCulture)));

    public void TrackEvent(string key, string? amount, string? currency, string? transactionId, bool onlyFirstTime) => Try(() =>
    {
        if (!layer.IsEnabled || (onlyFirstTime && preferences.Has(key))) return;
        logger.D($"TrackAttributionEvent: key:{key} amount:{amount} currency:{currency}");
        layer.Track(new(key, ReadRevenue(amount, currency, transactionId)));
        // Set after Track has returned, so an event whose tracking throws, or that was skipped
        // while the layer was disabled, can still be sent later.
        if (onlyFirstTime) preferences.Set(key, 1);
    });

    // An exception of the layer must not stop a login or a game.
    void Try(Action work)
    {
        try { work(); }
        catch (Exception fault) { logger.W("The attribution layer has failed.", fault); }
    }

    // "4,99" must not become 499.
    static AttributionRevenue? ReadRevenue(string? amount, string? currency, string? transactionId)
    {
        // NumberStyles.Float allows no thousands separators, so "4,99" fails to parse. Like null,
        // 0 or a negative amount, it gives an event without revenue.
        bool isPrice = decimal.TryParse(amount, NumberStyles.Float, CultureInfo.InvariantCulture, out decimal price) && price > 0;
        return isPrice ? new(price, currency ?? "", transactionId ?? "") : null;
    }

    void SendPostInstallEvent()
    {
        if (!layer.IsEnabled) return;
        layer.Track(new(AttributionConstants.POST_INSTALL));
        if (!preferences.Has(AttributionConstants.INSTALLED)) runner.startRoutine(NotifyBackendRoutine(delay: 0));
    }

    /// <summary>Sends the attribution id to the game's server. Once the server has confirmed it, it isn't sent again.</summary>
    IEnumerator<Wait> NotifyBackendRoutine(double delay)
    {
        if (delay > 0) yield return Wait.For(delay);
        // Waits at most 5 * 3 = 15 seconds for an id. Without one the routine ends and doesn't use
        // up a retry.
        for (int checks = 0; layer.Id == "" && checks < MaxIdChecks; checks++) yield return Wait.For(IdCheckDelay);
        if (layer.Id == "") yield break;
        http.Send<HttpAttributionInstallResponse>(requests.CreateAdjustInstallRequest(layer.Id),
            _ => preferences.Set(AttributionConstants.INSTALLED, 1), (_, _) => Retry());
    }

    void Retry()
    {
        // Allows three requests in all: the first one and two retries, each 60 seconds after a
        // failure.
        if (retries == MaxRetries) return;
        retries++;
        runner.startRoutine(NotifyBackendRoutine(RetryDelay));
    }

    sealed class HttpAttributionInstallResponse : IHttpApiResponse
    {
        public bool adjust_install { get; set; }

        public bool IsSuccess() => adjust_install;
    }
}
