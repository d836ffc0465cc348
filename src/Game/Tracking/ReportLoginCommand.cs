using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>From now on all that happens is this player's.</summary>
public sealed class ReportLoginCommand(IHTrackManager track, IAttributionService attribution, AppModel app, HalvexModel halvex) : Command
{
    public override void Execute()
    {
        track.OnUserAuthenticated(app.loginPlatform);
        attribution.SetUser(halvex.Hvid);
    }
}
