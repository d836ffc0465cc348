using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class InformUserPasiveResponseCommand(InformUserPasiveResponse response, UserBecameInactiveSignal inactive) : Command
{
    public override void Execute()
    {
        if (response.isSuccess()) inactive.Dispatch();
    }
}

public sealed class InformUserActiveResponseCommand(InformUserActiveResponse response, UserModel userModel) : Command
{
    public override void Execute()
    {
        if (response.isSuccess()) userModel.IsActive = true;
    }
}

/// <summary>Another player has other chips than before.</summary>
public sealed class UpdatedUserInfoResponseCommand(UpdatedUserInfoResponse response, UserModel userModel, UpdatedUserInfoSignal updated) : Command
{
    public override void Execute()
    {
        if (response.isSuccess() && response.UserId != userModel.user.longUID) updated.Dispatch(response);
    }
}

/// <summary>Nobody knows more of a computer player than the table shows.</summary>
public sealed class UserProfileRequestCommand(long uid, INetworkService network) : Command
{
    public override void Execute()
    {
        if (!Utils.IsFakeUser(uid)) network.Send(new UserProfileRequest(uid));
    }
}
