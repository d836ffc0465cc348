/*
 * Reports to the track manager when the lobby scene is shown and when a room is shown in it. AddTo
 * hooks it into the lobby view, and the scene event calls OnShown.
 */
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Reports visits to the lobby and its rooms.</summary>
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
        // The lobby can be shown while no user is set, and such a visit isn't reported.
        if (!userModel.user.IsNull()) track.LogLobby();
    }
}
