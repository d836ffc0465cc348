namespace Quellin.Game;

/// <summary>Claims the daily bonus. The server pays it only once, however often it is claimed.</summary>
public sealed class DailyBonusService(QuellinHttpClient http, HttpRequestManager requests, INotificationService notifications)
{
    public void ClaimDailyBonus() => Claim(retries: 1);

    void Claim(int retries) => http.Send<ActionResponse>(requests.CreateClaimDailyBonusRequest(), errorCallback: (_, type) =>
    {
        if (type == QuellinHttpErrorType.SERVER && retries > 0) Claim(retries - 1);
        else notifications.AddNotification("Could not retrieve daily bonus from server. Please try again.");
    });
}
