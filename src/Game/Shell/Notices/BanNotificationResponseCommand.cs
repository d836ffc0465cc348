/*
 * Stores a ban, or its end, in the user model before telling the listeners, so that they find the
 * new state there.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class BanNotificationResponseCommand(BanNotificationResponse response, UserModel userModel, BanNotificationSignal notified) : Command
{
    const long SecondsInHour = 3600;

    public override void Execute()
    {
        if (!response.isSuccess()) return;
        // Hours become seconds, so 24 are stored as 86400. The clamp keeps huge bans within an
        // int, and 0 means not banned.
        userModel.banModel[response.banType] = response.isBanned ? (int)Math.Clamp(response.banHours * SecondsInHour, 0, int.MaxValue) : 0;
        notified.Dispatch(response);
    }
}
