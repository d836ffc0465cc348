using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Explains to a player why his login has failed, and what he can do.</summary>
public sealed class LoginExplainer(LegalModel legal, HalvexModel account, PopupManager popups, AcceptLegalAndLoginSignal acceptLegal,
    PrivacyPageSignal showPage)
{
    public void Explain(LoginSettings settings, string error)
    {
        if (error == QuellinConstants.LoginCancelledError) return; // he has cancelled it himself
        if (legal.Type == LegalModel.FlowType.Mandatory) new LegalPopup(legal, () => acceptLegal.Dispatch(settings)).Show(popups);
        else if (account.BannedType == "") LoginErrorPopup.Of(error).Show(popups);
        else if (account.BannedType == "suspend") showPage.Dispatch(PrivacyPage.Suspended);
        else if (account.BannedType == "pending_delete") showPage.Dispatch(PrivacyPage.Deleted);
        else LoginErrorPopup.OfBan(new(account), account.BannedType is "game" or "device" ? RequestData : null).Show(popups);
    }

    void RequestData() => showPage.Dispatch(PrivacyPage.DataRequestOfBanned);
}
