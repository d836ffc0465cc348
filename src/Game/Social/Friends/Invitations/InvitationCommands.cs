/*
 * Handles both directions of an invitation to a table. InviteUserResponseCommand turns the
 * server's message into a notification if its checks pass, and otherwise drops it silently;
 * AcceptChallengeRequestCommand sends the player's acceptance.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Shows an invitation to a table, unless the player is busy or can't join the table.</summary>
public sealed class InviteUserResponseCommand(InviteUserResponse response, UserModel userModel, LobbyModel lobby, KeltraDirector director,
    SettingsModel settings, TutorialModel tutorial, INotificationService notifications) : Command
{
    public override void Execute()
    {
        if (response.isSuccess() && CanCome() && IsFree())
        {
            notifications.AddNotification(new NotificationModel("")
            {
                type = NotificationType.Invite,
                visibleTimeout = InviteUserResponse.INVITATION_TIMEOUT,
                expireTimeout = InviteUserResponse.INVITATION_TIMEOUT,
                rawData = response
            });
        }
    }

    bool CanCome()
    {
        var user = userModel.user;
        // The chips must cover the bet, and an equal amount is enough: 500 chips will do for a bet
        // of 500, but 499 won't.
        return user.level >= QuellinConstants.LeastLevelForInvitations && user.chips >= response.betAmount
            && lobby.CanJoinRoom(user, response.roomID) && !response.IsStale;
    }

    bool IsFree() => director.TopScene == QuellinScenes.LobbyScene && settings.Challenge && !tutorial.IsActive;
}

public sealed class AcceptChallengeRequestCommand(long table, int room, INetworkService network, GameModel game) : Command
{
    public override void Execute()
    {
        network.Send(new AcceptInvitationRequest(table, room));
        // The start type is recorded right after sending, without waiting for the server's answer.
        game.startType = GameStartType.ACCEPT_CHALLENGE;
        game.startTypeHTrack = GameStartTypeHTrack.AcceptChallenge;
    }
}
