using Quellin.Framework;

namespace Quellin.Game;

/// <summary>What the game would like of a player who comes into the lobby. It asks for one thing at a time, and not often.</summary>
public sealed class Wishes(FacebookPopupLogic facebook, RatePopupLogic rating, PopupManager popups, StartLoginSignal startLogin)
{
    /// <summary>False if it has none.</summary>
    public bool Show(Action? onDismiss = null)
    {
        Popup? wish = facebook.ShouldDisplayPopup() ? new FacebookLoginPopup(() => startLogin.Dispatch(LoginSettings.Facebook_Switch))
            : rating.ShouldDisplayPopup() ? new RatePopup(rating.SendServerClaim)
            : null;
        wish?.Show(popups, onDismiss: onDismiss);
        return wish != null;
    }
}
