/*
 * Decides before a purchase whether the store may open, and answers through one of two callbacks.
 * If the server hasn't asked for the check, allow runs at once, within the call; otherwise a web
 * request decides, and any error refuses the purchase. Two of the error codes also send a report
 * to a collector and open a popup.
 */
using System.Text;
using System.Text.Json;
using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Asks the maker's service whether the player is banned from purchases, if the server wants that.</summary>
public sealed class PaymentScreening(IHttpClient http, HalvexModel halvex, AppModel app, OpenPaymentBlacklistPopupSignal openPopup,
    [FromKeyedServices(LogFileType.Iap)] IKeltraLogger logger)
{
    const string Store = "google_play";
    const int Banned = 403, ServerError = 500;
    /// <summary>
    /// Applies to the check only, not to the report.
    /// </summary>
    const float TimeLimit = 30; // seconds

    /// <param name="refuse">Gets the reason.</param>
    public void Check(Action allow, Action<string> refuse)
    {
        if (!halvex.CheckBlacklist)
        {
            allow();
            return;
        }
        var request = Post(app.PaymentBlacklistApi, $$"""{"store":"{{Store}}"}""").AddHeader("authorization", $"token {halvex.Token}")
            .SetTimeLimit(TimeLimit);
        http.Send(request, _ => allow(), error =>
        {
            if (error.Code == 0) logger.E($"Error while checking blacklist: {error.Text}");
            // Runs before the popup opens, so the caller has already ended its purchase by then. A
            // 404, for example, stops after this call, while 403 and 500 go on to the report and
            // popup.
            refuse(error.Text);
            if (error.Code is not (Banned or ServerError)) return;
            Report(error.Code);
            openPopup.Dispatch();
        });
    }

    // The report has the player's address in it.
    void Report(int status)
    {
        string record = JsonSerializer.Serialize(new { hvid = halvex.Hvid, ip = halvex.ExternalIp ?? "", store = Store, status });
        // The log gets a masked copy, because the record itself holds the player's id and address.
        logger.I($$"""Log Payment Blacklist: {"hvid":"***","ip":"***","store":"{{Store}}","status":{{status}}}""");
        var collector = new Uri(app.PaymentBlacklistLogCollector);
        // For the same reason the record leaves the device only over HTTPS; plain HTTP is accepted
        // just for a loopback host.
        if (collector.Scheme != Uri.UriSchemeHttps && !collector.IsLoopback) return;
        http.Send(Post(app.PaymentBlacklistLogCollector, record),
            errorCallback: error => logger.E($"Error while logging payment blacklist: {error.Text}"));
    }

    static HttpRequest Post(string address, string json) =>
        new HttpRequest(address, RequestMethod.POST)
            .AddPostData(Encoding.UTF8.GetBytes(json))
            .AddHeader("Content-Type", "application/json");
}
