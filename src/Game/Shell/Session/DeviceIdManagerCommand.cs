using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Whoever presses a login button accepts the legal texts below it: they needn't be shown again.</summary>
public sealed class DeviceIdManagerCommand(SettingsModel settings) : Command
{
    public override void Execute() => settings.IsLegalShown = true;
}
