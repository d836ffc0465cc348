using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Decides when a player is asked to rate the game: after a victory, at most once a week, until he has done it.</summary>
public sealed class RatePopupLogic(UserModel userModel, Preferences preferences, TimeProvider clock, QuellinHttpClient http, HttpRequestManager requests)
{
    const string LastShown = "lastUnacceptedPopupShowTimeKey";
    const int DaysBetweenPopups = 7, MinLevel = 5;

    static readonly DateTime FirstDay = new(2017, 1, 1);

    bool serverPermissionClaimed;

    int Today => (int)(clock.GetLocalNow().DateTime - FirstDay).TotalDays;

    /// <summary>If the result is true, the next popup is due in a week.</summary>
    public bool ShouldDisplayPopup()
    {
        bool should = userModel.popupData is { rate.show: true } && !serverPermissionClaimed
            && Math.Abs(Today - preferences.Get(LastShown, 0)) >= DaysBetweenPopups // the clock may have been ahead
            && userModel.user.level >= MinLevel
            && userModel.GameResultHistoryInSameTable.IsLastGameWin;
        if (should) preferences.Set(LastShown, Today);
        return should;
    }

    /// <param name="rated">True if the player has agreed. Then the server doesn't ask again.</param>
    public void SendServerClaim(bool rated) =>
        http.Send<ActionResponse>(requests.ClaimRatePopupRequest(dontShowAgain: rated), _ => serverPermissionClaimed = rated);
}
