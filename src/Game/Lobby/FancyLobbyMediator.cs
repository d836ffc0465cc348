using Quellin.Wiring;

namespace Quellin.Game;

public sealed class FancyLobbyMediator(FancyLobbyView view, UserModel user, LobbyModel lobby, RefreshUserInfoSignal refresh, LobbyUpdateSignal update) : Mediator
{
    protected override void OnRegister()
    {
        view.ShowUser(user);
        view.ShowRooms(lobby);
        Listen(refresh, (_, _) => view.ShowUser(user));
        Listen(update, () => view.ShowRooms(lobby));
    }
}
