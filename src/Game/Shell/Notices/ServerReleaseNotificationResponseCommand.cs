using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The server will stop for an update. The connection stores the message, because it will be the reason for its end.</summary>
public sealed class ServerReleaseNotificationResponseCommand(ServerReleaseNotificationResponse response, INetworkService network,
    ServerReleaseNotificationSignal notified) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        network.ServerReleaseNotification = response;
        notified.Dispatch(response);
    }
}
