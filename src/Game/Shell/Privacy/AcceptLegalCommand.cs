using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Accepts the legal texts that have stopped the login, and signs in again.</summary>
public sealed class AcceptLegalCommand(LoginSettings settings, StartLoginSignal login) : Command
{
    public override void Execute()
    {
        var next = LoginSettings.Of(settings.platform, LoginType.LOGIN_USER)!; // a guest who was changing to Facebook isn't signed in any more
        next.AcceptLegal = true;
        login.Dispatch(next);
    }
}
