using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The popups that ask the player for something when the lobby opens: at most one each time, and not often.</summary>
public sealed class LobbyPrompts(FacebookPopupLogic facebook, RatePopupLogic rating, PopupManager popups, StartLoginSignal startLogin)
{
    /// <returns>False if there is nothing to ask for.</returns>
    public bool Show(Action? onDismiss = null)
    {
        Popup? prompt = facebook.ShouldDisplayPopup() ? new FacebookLoginPopup(() => startLogin.Dispatch(LoginSettings.Facebook_Switch))
            : rating.ShouldDisplayPopup() ? new RatePopup(rating.SendServerClaim)
            : null;
        prompt?.Show(popups, onDismiss: onDismiss);
        return prompt != null;
    }
}
