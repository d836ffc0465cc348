using Quellin.Framework;
using Quellin.Framework.Tasks;
using Quellin.Protocol;

namespace Quellin.Game;

public sealed class GameScreenMediator(GameScreen view, TableNews news, TableServices services, IAudioManager audio) : TableScreenMediator(view, news, services)
{
    [SceneEvent(QuellinScenes.GameScene, SceneEventType.Loaded)]
    public void OnJoinTable()
    {
        audio.StopMusic();
        Enter();
    }

    [SceneEvent(QuellinScenes.GameScene, SceneEventType.Unloading)]
    public void OnSceneUnloading()
    {
        ClearQueues();
        Game.Reset();
        audio.PlayMusic();
    }

    protected override void Leave(LeaveType why, int roomId)
    {
        if (why == LeaveType.INACTIVE) view.ShowInactivePopup(InactivePopup.EPopupType.KickedFromGame);
        Services.Director.ChangeScene(QuellinScenes.LobbyScene, new()
        {
            ["LeaveType"] = why,
            ["RoomId"] = roomId,
            ["RoomType"] = Game.GetRoomType(),
            ["PlayedGame"] = Game.playedGame
        });
        Services.AskForFriends.Dispatch();
        ClearQueues();
        Services.Tasks.StopAndClearAll(TaskQueueType.RemoteLogic);
        Game.playedGame = false;
    }
}
