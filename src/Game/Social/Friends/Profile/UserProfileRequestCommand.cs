/*
 * Declares the three signals with which ProfileOpener asks for a profile, ends the wait and
 * receives it, and the command that sends the request unless the id is a fake user's.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class UserProfileRequestSignal : Signal<long>;
public sealed class UserProfileResponseSignal : ResponseSignal<UserProfileResponse>;
public sealed class UserProfileSignal : Signal<UserProfileResponse>;

/// <summary>Requests a player's profile. Computer players have none.</summary>
public sealed class UserProfileRequestCommand(long uid, INetworkService network) : Command
{
    public override void Execute()
    {
        if (!Utils.IsFakeUser(uid)) network.Send(new UserProfileRequest(uid));
    }
}
