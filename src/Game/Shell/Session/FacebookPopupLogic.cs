/*
 * Answers whether a guest should be invited now. Two signals feed it: a dealt hand sets a flag in
 * memory, and a login with Facebook leaves a lasting mark in the preferences. ShouldDisplayPopup
 * joins both with the stored time and renews that time itself, so call it only when the popup can
 * really be shown.
 */
using System.Globalization;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Decides when a guest who returns from a table is invited to sign in with Facebook.</summary>
public sealed class FacebookPopupLogic
{
    const string DateFormat = "yyyyMMddHH", DisplayDate = "FBPopup_DisplayDate", FacebookConnect = "FBPopup_FacebookConnect";
    const int Day = 24, Week = 7 * Day; // hours

    readonly KeltraDirector director;
    readonly Preferences preferences;
    readonly UserModel userModel;
    readonly IFacebookService facebook;
    readonly TimeProvider clock;
    readonly IKeltraLogger logger;
    /// <summary>
    /// Set by the first dealt hand and kept as long as this object lives.
    /// </summary>
    bool joinedAGameToday;

    public FacebookPopupLogic(KeltraDirector director, Preferences preferences, UserModel userModel, IFacebookService facebook, TimeProvider clock,
        IKeltraLogger logger, UpdatedUserHandSignal dealt, LoginSuccessSignal loginSuccess)
    {
        this.director = director;
        this.preferences = preferences;
        this.userModel = userModel;
        this.facebook = facebook;
        this.clock = clock;
        this.logger = logger;
        dealt.Add(_ => joinedAGameToday = true);
        loginSuccess.Add(OnLoginSuccess);
    }

    /// <summary>True at most once a day, and once a week for players who have signed in with Facebook before.</summary>
    public bool ShouldDisplayPopup()
    {
        // Comes before the date is written, so a call that is refused here doesn't use up the
        // invitation.
        if (!facebook.IsOffered || director.PreviousScene != QuellinScenes.GameScene || !joinedAGameToday || !userModel.user.isGuest) return false;
        bool hasHistory = preferences.Has(FacebookConnect);
        var (now, last) = (clock.GetLocalNow().DateTime, LastTime());
        // The stored time has no minutes: after a check at 14:50, the day ends at 14:00 on the
        // next one. Duration drops the sign, so a date far in the future, left by a changed clock,
        // doesn't block the popup until then.
        if (last != null && (now - last.Value).Duration().TotalHours < (hasHistory ? Week : Day)) return false;
        preferences.Set(DisplayDate, now.ToString(DateFormat, CultureInfo.InvariantCulture));
        // A player with a Facebook history isn't invited at the first check. That only stores the
        // date, and a check at least 168 hours later returns true.
        return last != null || !hasHistory;
    }

    DateTime? LastTime()
    {
        string date = preferences.Get(DisplayDate, "");
        if (DateTime.TryParseExact(date, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var last)) return last;
        if (date != "") logger.W("Facebook login popup failed to parse previous saved date correctly. Resetting data.");
        return null;
    }

    void OnLoginSuccess(LoginPlatform platform, LoginResponse answer)
    {
        // Only the key's presence is asked for, so its value doesn't matter.
        if (platform == LoginPlatform.FACEBOOK) preferences.Set(FacebookConnect, FacebookConnect);
    }
}
