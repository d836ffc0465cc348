using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Explains to a player why his login has failed, and what he can do.</summary>
public sealed class LoginExplainer(GameServer server, LegalModel legal, HalvexModel account, PopupManager popups, AcceptLegalAndLoginSignal acceptLegal,
    PrivacyPageSignal showPage, IKeltraLogger logger)
{
    /// <returns>False if the server can't be reached. Then the player is told so.</returns>
    public bool CheckConnection()
    {
        if (server.IsWithinReach) return true;
        logger.W("No internet connection");
        LoginErrorPopup.OfConnection().Show(popups);
        return false;
    }

    public void Explain(LoginSettings settings, string error)
    {
        logger.D($"OnLoginFailed: {error}");
        if (error == QuellinConstants.LoginCancelledError) return; // he has cancelled it himself
        if (server.StartFault is { } fault) LoginErrorPopup.OfServer(fault).Show(popups);
        else if (legal.Type == LegalModel.FlowType.Mandatory) new LegalPopup(legal, () => acceptLegal.Dispatch(settings)).Show(popups);
        else if (account.BannedType == "") LoginErrorPopup.Of(error).Show(popups);
        else if (account.BannedType == "suspend") showPage.Dispatch(PrivacyPage.Suspended);
        else if (account.BannedType == "pending_delete") showPage.Dispatch(PrivacyPage.Deleted);
        else LoginErrorPopup.OfBan(new(account), account.BannedType is "game" or "device" ? RequestData : null).Show(popups);
    }

    void RequestData() => showPage.Dispatch(PrivacyPage.DataRequestOfBanned);
}
