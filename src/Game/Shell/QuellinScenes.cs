namespace Quellin.Game;

public static class QuellinScenes
{
    public const string RootScene = nameof(RootScene);
    public const string IntroScene = nameof(IntroScene);
    public const string LobbyScene = "FancyLobbyScene";
    public const string GameScene = nameof(GameScene);
    public const string PracticeScene = nameof(PracticeScene);
    public const string TutorialScene = nameof(TutorialScene);
    public const string TreasureHuntScene = nameof(TreasureHuntScene);
}
