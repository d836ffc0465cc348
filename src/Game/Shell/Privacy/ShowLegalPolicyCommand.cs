using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Tells the server that the player has opened a new legal text.</summary>
public sealed class ShowLegalPolicyCommand(LegalModel.LegalType type, LegalModel legal, LegalModelUpdateSignal updated, IHttpClient http,
    HttpRequestManager requests) : Command
{
    public override void Execute()
    {
        bool isTerms = type == LegalModel.LegalType.TermsOfService;
        http.Send(requests.Post(isTerms ? "accept_tos" : "accept_pp").EnableLog());
        if (isTerms) legal.ToSUpdated = false;
        else legal.PpUpdated = false;
        updated.Dispatch();
    }
}
