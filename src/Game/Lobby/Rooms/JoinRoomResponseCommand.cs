/*
 * Handles the answer to a join request. On success the room id is stored before the signal goes
 * out, so that listeners find it in the model; a level that is too low becomes a notification.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class JoinRoomResponseCommand(JoinRoomResponse response, GameModel game, LobbyModel lobby, JoinRoomSignal joined,
    INotificationService notifications) : Command
{
    const int LevelTooLow = 3;

    public override void Execute()
    {
        if (response.isSuccess())
        {
            game.RoomId = response.roomID;
            joined.Dispatch(response);
        }
        else if (response.error_code == LevelTooLow && lobby.rooms is { } rooms)
        {
            // Without a VIP room in the list this is 0, which selects the text without a number.
            int level = rooms.Find(room => room.IsVip)?.minEntryLevel ?? 0;
            notifications.AddNotification(level > 0
                ? $"You need to be at least Level {level} to play at VIP Tables."
                : "You need to increase your level to unlock this room.");
        }
    }
}
