using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class FancyLobbyMediator(FancyLobbyView view, UserModel user, LobbyModel lobby, PopupManager popups,
    RefreshUserInfoSignal refresh, LobbyUpdateSignal update, PlatformLinkRequestSignal linkRequest, PlatformLinkResponseSignal linkAnswer,
    BackButtonSignal backButton) : Mediator
{
    protected override void OnRegister()
    {
        view.ShowUser(user);
        view.ShowRooms(lobby);
        Listen(refresh, (_, _) => view.ShowUser(user));
        Listen(update, () => view.ShowRooms(lobby));
        Listen(linkRequest, settings => new LinkPopup(yes => linkAnswer.Dispatch(settings, yes)).Show(popups));
        Listen(backButton, () => PopupExit.FromApp(view.Stage!.End).Show(popups));
    }
}
