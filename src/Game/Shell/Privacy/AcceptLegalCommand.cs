using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Accepts the legal texts that have stopped the login, and signs in again.</summary>
public sealed class AcceptLegalCommand(LoginSettings settings, StartLoginSignal login) : Command
{
    public override void Execute()
    {
        settings.AcceptLegal = true;
        login.Dispatch(settings);
    }
}
