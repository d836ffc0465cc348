using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Updates the player's balance. Views get the old one, and count from there to the model's.</summary>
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
