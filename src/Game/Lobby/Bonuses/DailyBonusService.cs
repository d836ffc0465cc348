namespace Quellin.Game;

/// <summary>
/// Claims the daily bonus. The server pays it only once, however often it is claimed. If it can't be reached, the wheel is soon offered again in
/// the lobby.
/// </summary>
public sealed class DailyBonusService(QuellinHttpClient http, HttpRequestManager requests, INotificationService notifications, DailyLogin login,
    UserModel userModel)
{
    public void ClaimDailyBonus() => Claim(retries: 1);

    void Claim(int retries) => http.Send<ActionResponse>(requests.CreateClaimDailyBonusRequest(), errorCallback: (_, type) =>
    {
        if (!userModel.IsUserLoggedIn) return; // the next login brings the wheel again, and a late claim would pay it before it turns
        if (type == QuellinHttpErrorType.SERVER && retries > 0)
        {
            Claim(retries - 1);
            return;
        }
        notifications.AddNotification("Could not retrieve daily bonus from server. Please try again.");
        login.Repeat();
    });
}
