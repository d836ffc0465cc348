/*
 * Runs on a login and hands the player's identity to both reporting services: the login platform
 * to the track manager, the Hvid to the attribution service.
 */
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Sets the user of all following reports.</summary>
public sealed class ReportLoginCommand(IHTrackManager track, IAttributionService attribution, AppModel app, HalvexModel halvex) : Command
{
    public override void Execute()
    {
        track.OnUserAuthenticated(app.loginPlatform);
        attribution.SetUser(halvex.Hvid);
    }
}
