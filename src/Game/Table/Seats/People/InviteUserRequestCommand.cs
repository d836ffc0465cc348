/*
 * Sends a request over the network to invite the user with this id.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class InviteUserRequestCommand(long uid, INetworkService network) : Command
{
    public override void Execute() => network.Send(new InviteUserRequest(uid));
}
