using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Sends a developer's cheat. Only the test server accepts it.</summary>
public sealed class CheatRequestCommand(int cheat, INetworkService network) : Command
{
    public override void Execute() => network.Send(new CheatRequest(cheat));
}
