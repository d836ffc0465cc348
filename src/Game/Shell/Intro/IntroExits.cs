using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Leads from the login screen to the lobby or into a running game, or out of the program.</summary>
public sealed class IntroExits(KeltraDirector director, PopupManager popups, UserModel userModel, LoginSuccessSignal success, JoinTableSignal joinTable,
    BackButtonSignal backButton)
{
    public void AddTo(IntroScreen view)
    {
        view.Listen(success, OnLoginSuccess);
        view.Listen(joinTable, director.GoToTable);
        view.Listen(backButton, () => PopupExit.FromApp(view.Stage!.End).Show(popups));
    }

    // A player who was in a game isn't sent to the lobby, because the message of his table follows.
    void OnLoginSuccess(LoginPlatform platform, LoginResponse response)
    {
        if (!userModel.reconnectedWhilePlaying) director.ChangeScene(QuellinScenes.LobbyScene, loadingType: KeltraDirector.LoadingType.None);
    }
}
