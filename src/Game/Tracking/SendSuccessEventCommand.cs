/*
 * Reports a Facebook or guest login to the attribution service, once, with a preferences key as
 * the memory that it has run.
 */
using Quellin.Engine;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Reports the platform of the first login on this computer.</summary>
public sealed class SendSuccessEventCommand(IAttributionService attribution, AppModel app, Preferences preferences) : Command
{
    public override void Execute()
    {
        if (preferences.Has(AttributionConstants.LOGIN_FB_OR_GUEST)) return;
        if (app.loginPlatform == LoginPlatform.FACEBOOK) attribution.TrackEvent(AttributionConstants.FB_LOGIN);
        if (app.loginPlatform == LoginPlatform.GUEST) attribution.TrackEvent(AttributionConstants.GUEST_LOGIN);
        // Set for any platform, so if the first login used neither Facebook nor a guest account,
        // later ones aren't reported either.
        preferences.Set(AttributionConstants.LOGIN_FB_OR_GUEST, 1);
    }
}
