using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>For developers: the server refuses it elsewhere.</summary>
public sealed class CheatRequestCommand(int cheat, INetworkService network) : Command
{
    public override void Execute() => network.Send(new CheatRequest(cheat));
}
