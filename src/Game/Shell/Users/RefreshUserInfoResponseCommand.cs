using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The player has another balance. Views hear the old one and count up or down to that of the model.</summary>
public sealed class RefreshUserInfoResponseCommand(RefreshUserInfoResponse response, UserModel userModel, RefreshUserInfoSignal refreshed) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        var user = userModel.user;
        var (chips, cash) = (user.chips, user.Cash);
        (user.chips, user.Cash) = (response.chips, response.Cash);
        refreshed.Dispatch(chips, cash);
    }
}
