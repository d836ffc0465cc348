using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Whoever presses a login button accepts the legal texts below it: they needn't be shown again.</summary>
public sealed class DeviceIdManagerCommand(Preferences preferences) : Command
{
    public override void Execute() => preferences.SetBool(QuellinConstants.LegalShownKey, true);
}
