using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Pressing a login button accepts the legal texts below it, so they aren't shown again.</summary>
public sealed class DeviceIdManagerCommand(SettingsModel settings) : Command
{
    public override void Execute() => settings.IsLegalShown = true;
}
