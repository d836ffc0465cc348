using Quellin.Engine;

namespace Quellin.Game;

/// <summary>When a player is asked for a good word: after a game that he has won, at most once a week, until he has given it.</summary>
public sealed class RatePopupLogic(UserModel userModel, Preferences preferences, TimeProvider clock, QuellinHttpClient http, HttpRequestManager requests)
{
    const string LastShown = "lastUnacceptedPopupShowTimeKey";
    const int Week = 7, LeastLevel = 5;

    static readonly DateTime FirstDay = new(2017, 1, 1);

    bool serverPermissionClaimed;

    int Today => (int)(clock.GetLocalNow().DateTime - FirstDay).TotalDays;

    /// <summary>A yes begins the week.</summary>
    public bool ShouldDisplayPopup()
    {
        bool should = userModel.popupData is { rate.show: true } && !serverPermissionClaimed
            && Today - preferences.Get(LastShown, 0) >= Week
            && userModel.user.level >= LeastLevel
            && userModel.GameResultHistoryInSameTable.IsLastGameWin;
        if (should) preferences.Set(LastShown, Today);
        return should;
    }

    /// <param name="rated">The server needn't allow it again.</param>
    public void SendServerClaim(bool rated)
    {
        var request = requests.Post("close_rate_popup").EnableLog();
        if (rated) request.AddFormField("dontshowagain", "1");
        http.Send<ActionResponse>(request, _ => serverPermissionClaimed = rated);
    }
}
