using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The player agrees to the legal texts that have kept him out.</summary>
public sealed class AcceptLegalCommand(LoginSettings settings, StartLoginSignal login) : Command
{
    public override void Execute()
    {
        settings.AcceptLegal = true;
        login.Dispatch(settings);
    }
}
