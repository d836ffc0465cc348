/*
 * The constants name the scenes for KeltraDirector.ChangeScene. GoToTable chooses between two of
 * them by the room type and hands the response on as the scene's data.
 */
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

public static class QuellinScenes
{
    /// <summary>
    /// With nameof, renaming the constant also changes the name of the scene.
    /// </summary>
    public const string RootScene = nameof(RootScene);
    public const string IntroScene = nameof(IntroScene);
    /// <summary>
    /// The one name that differs from its constant.
    /// </summary>
    public const string LobbyScene = "FancyLobbyScene";
    public const string GameScene = nameof(GameScene);
    public const string PracticeScene = nameof(PracticeScene);
    public const string TutorialScene = nameof(TutorialScene);
    public const string TreasureHuntScene = nameof(TreasureHuntScene);

    /// <summary>For developers.</summary>
    public const string SocketTestScene = nameof(SocketTestScene);

    /// <summary>Opens the scene of a table that the player has joined.</summary>
    public static void GoToTable(this KeltraDirector director, JoinTableResponse table) =>
        director.ChangeScene(table.roomType == RoomType.Practice ? PracticeScene : GameScene, new() { ["JoinTableResponse"] = table });
}
