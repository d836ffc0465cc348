/*
 * Makes sure that the model holds a pin and then dispatches the retrieved signal, at once if the
 * pin is already there. Otherwise the command retains itself, posts a request and continues in
 * Read or Refuse. Both first check IsLate, so an answer for a player who has left changes nothing.
 * Every refusal cancels the command, logs the player out and shows a message.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Fetches the pin for the player's privacy pages. If that fails, the player is signed out.</summary>
public sealed class HalvexPinCommand(HalvexModel halvex, IHttpClient http, HalvexPinRetrievedSignal retrieved, UserLogoutSignal logout, PopupManager popups,
    IKeltraLogger logger) : Command
{
    /// <summary>
    /// Taken when the command is created, so that the answer can be compared with the account that
    /// is current when it arrives.
    /// </summary>
    readonly long player = halvex.Hvid;

    // Another player may have signed in before the response arrives.
    bool IsLate => !IsRetained || halvex.Hvid != player;

    public override void Execute()
    {
        if (halvex.Pin != "")
        {
            retrieved.Dispatch();
            return;
        }
        // The answer comes after Execute has returned, so the command must stay alive until
        // Release or Cancel.
        Retain();
        Listen(logout, _ => Cancel());
        http.Send(CreateRequest(), Read, error => Refuse(error.Text));
    }

    HttpRequest CreateRequest()
    {
        string app = halvex.AppId.ToString(CultureInfo.InvariantCulture);
        return new HttpRequest($"{halvex.ComplianceApiUrl}apps/{app}/players/{player}/pin", RequestMethod.POST)
            .AddHeader("app-id", app)
            .AddHeader("authorization", $"token {halvex.Token}")
            .AddHeader("auth-type", "user")
            .AddHeader("Content-Type", "application/json")
            .AddPostData("""{"send_current_if_exists":true}"""u8.ToArray())
            .EnableLog();
    }

    void Read(HttpResponse response)
    {
        if (IsLate) return;
        try
        {
            var answer = JsonSerializer.Deserialize<PinAnswer>(response.Text, QuellinHttpClient.Options);
            // An empty pin is refused too, because the model uses "" for a pin that hasn't been
            // fetched. A body of "null" gives no answer object and ends in Refuse with an empty
            // reason.
            if (answer is { Status: 0, Data.Pin: { Length: > 0 } pin }) halvex.Pin = pin;
            else Refuse(answer?.Error?.Message ?? "");
        }
        catch (JsonException fault) { Refuse(fault.Message); }
        // Refuse returns here after cancelling the command, so this second check keeps a failed
        // answer from being reported as retrieved.
        if (IsLate) return;
        logger.D("HalvexPin Retrieved: ***");
        Release();
        retrieved.Dispatch();
    }

    void Refuse(string why)
    {
        if (IsLate) return;
        // Cancelled before the logout is dispatched, since the command itself listens to that
        // signal.
        Cancel();
        logger.W($"HalvexPinCommand Failed: {why}");
        logout.Dispatch(true);
        new MessagePopup("Please sign in again", "The page about your data can't be opened right now. Sign in and try again.", "OKAY").Show(popups);
    }

    sealed record PinAnswer(
        [property: JsonPropertyName("status_code")] int Status,
        [property: JsonPropertyName("error_data")] PinError? Error,
        [property: JsonPropertyName("data")] PinData? Data);

    sealed record PinError([property: JsonPropertyName("message")] string? Message);

    sealed record PinData([property: JsonPropertyName("pin")] string? Pin);
}
