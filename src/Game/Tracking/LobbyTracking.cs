using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Reports that a player has come to the lobby, and to one of its rooms.</summary>
public sealed class LobbyTracking(IHTrackManager track, UserModel userModel) : Node, ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        lobby.Panels.Add(this);
        lobby.RoomShown += track.LogRoom;
    }

    [SceneEvent(QuellinScenes.LobbyScene, SceneEventType.Shown)]
    public void OnShown()
    {
        if (!userModel.user.IsNull()) track.LogLobby();
    }
}
