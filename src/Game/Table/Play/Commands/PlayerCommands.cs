/*
 * Handles notices about the activity of the user and about other players' data; failed responses
 * are ignored.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class InformUserPasiveResponseCommand(InformUserPasiveResponse response, UserBecameInactiveSignal inactive) : Command
{
    public override void Execute()
    {
        // Changes no model, whereas the opposite notice below sets IsActive directly.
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

/// <summary>Updates the chips of another player.</summary>
public sealed class UpdatedUserInfoResponseCommand(UpdatedUserInfoResponse response, UserModel userModel, UpdatedUserInfoSignal updated) :
    Command
{
    public override void Execute()
    {
        // Data about the user himself is dropped. For others the response is passed on, and
        // applying it is left to the signal's listeners.
        if (response.isSuccess() && response.UserId != userModel.user.longUID) updated.Dispatch(response);
    }
}
