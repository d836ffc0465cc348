using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Explains to a player why his login has failed, and what he can do.</summary>
public sealed class LoginExplainer(GameServer server, LegalModel legal, HalvexModel account, PopupManager popups, AcceptLegalAndLoginSignal acceptLegal,
    PrivacyPageSignal showPage, IKeltraLogger logger)
{
    Popup? explanation;

    /// <returns>False if the server can't be reached. Then the player is told so.</returns>
    public bool CheckConnection()
    {
        if (server.IsWithinReach) return true;
        logger.W("No internet connection");
        Show(LoginErrorPopup.OfConnection());
        return false;
    }

    public void Explain(LoginSettings settings, string error)
    {
        logger.D($"OnLoginFailed: {error}");
        if (error == QuellinConstants.LoginCancelledError) return; // he has cancelled it himself
        if (server.StartFault is { } fault) Show(LoginErrorPopup.OfServer(fault));
        else if (legal.Type == LegalModel.FlowType.Mandatory) Show(new LegalPopup(legal, () => acceptLegal.Dispatch(settings)));
        else if (account.BannedType == "") Show(LoginErrorPopup.Of(error));
        else if (account.BannedType == "suspend") showPage.Dispatch(PrivacyPage.Suspended);
        else if (account.BannedType == "pending_delete") showPage.Dispatch(PrivacyPage.Deleted);
        else Show(LoginErrorPopup.OfBan(new(account), account.BannedType is "game" or "device" ? RequestData : null));
    }

    /// <summary>Closes the explanation, because another login has begun.</summary>
    public void Close() => explanation?.Dismiss();

    void Show(Popup popup)
    {
        explanation = popup;
        popup.Show(popups);
    }

    void RequestData() => showPage.Dispatch(PrivacyPage.DataRequestOfBanned);
}
