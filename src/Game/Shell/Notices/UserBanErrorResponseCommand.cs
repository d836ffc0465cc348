/*
 * Names the player whose ban keeps him from this table, both to the listeners of the signal and in
 * a notification.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Tells the player that another player is banned from this table.</summary>
public sealed class UserBanErrorResponseCommand(UserBanErrorResponse response, UserBanErrorSignal notified, INotificationService notifications) : Command
{
    public override void Execute()
    {
        // QuellinResponseFailedCommand stays silent for these two codes with this command, so the
        // player isn't told twice. Other codes end here without a message.
        string? company = response.error_code switch { 39 => "friends", 40 => "users on the same IP", _ => null };
        if (company == null) return;
        notified.Dispatch(response.name ?? "");
        notifications.AddNotification($"{response.name} is banned from playing with {company}.");
    }
}
