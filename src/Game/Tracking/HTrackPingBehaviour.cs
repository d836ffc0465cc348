/*
 * Sends the ping report on a timer that follows the player's session. The constructor only
 * subscribes to the login and logout signals; a login starts the Ping routine and a logout stops
 * it. The routine's handle in pings is the only state that changes.
 */
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Sends a report every few minutes while the player is signed in.</summary>
public sealed class HTrackPingBehaviour
{
    const double FirstPing = 1, PingInterval = 300; // seconds

    readonly IHTrackManager track;
    readonly IRoutineRunner runner;
    Routine? pings;

    public HTrackPingBehaviour(IHTrackManager track, IRoutineRunner runner, LoginSuccessSignal loginSuccess, UserLogoutSignal logout)
    {
        this.track = track;
        this.runner = runner;
        loginSuccess.Add((_, _) => StartPing());
        logout.Add(_ => StopPing());
    }

    // Also called after a reconnection.
    void StartPing()
    {
        // Ends the previous routine first, since a second login without a logout would otherwise
        // leave two loops pinging side by side.
        StopPing();
        pings = runner.startRoutine(Ping());
    }

    void StopPing() => runner.stopRoutine(pings);

    IEnumerator<Wait> Ping()
    {
        // The waits add up, so pings come about 1, 301 and 601 seconds after the login. A new
        // login starts again at 1.
        yield return Wait.For(FirstPing);
        while (true)
        {
            track.LogPing();
            yield return Wait.For(PingInterval);
        }
    }
}
