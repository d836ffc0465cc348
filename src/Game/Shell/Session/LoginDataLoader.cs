using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Applies the responses to the HTTP login and to the socket login to the game's models.</summary>
public sealed class LoginDataLoader(UserModel userModel, HalvexModel halvex, ServerModel servers, LobbyModel lobby, GameModel game, TreasureHuntModel hunt,
    ProductModel products, IAdsService ads, HalvexPackageProvider services, INetworkService network,
    INotificationService notifications, Drafts drafts)
{
    string? player; // who is signed in, or was the last

    public void Load(HttpLoginInnerModel login)
    {
        network.DropRequests(); // they belong to the last session
        servers.CreateServerList(login.Servers);
        userModel.Load(login);
        drafts.KeepFor(login.User!.Uid);
        hunt.Load(login.EventsData);
        halvex.Update(login);
        products.SetPaymentProducts(login.User.PaymentItems);
        ads.Init(userModel.popupData?.ads);
        services.OnUserAutenticated(halvex.Hvid, login.User.Uid ?? "", halvex.Token ?? "");
    }

    /// <summary>Applies only what there is once a day. The player goes on as before.</summary>
    public void LoadDay(HttpLoginInnerModel login)
    {
        servers.CreateServerList(login.Servers); // the next reconnection needs the new secret
        userModel.popupData = login.User!.PopupData;
        userModel.AutoOpenMessage = login.User.OpenInboxUid;
        ads.Init(userModel.popupData?.ads);
    }

    public void Load(LoginResponse login)
    {
        userModel.LoadUser(login.user!);
        if (userModel.user.uid != player) notifications.ClearNotifications(); // their buttons would act for another player
        player = userModel.user.uid;
        userModel.SetBlocked(login.usersIBlocked, login.usersBlockedMe);
        userModel.reconnectedWhilePlaying = login.isReconnected;
        lobby.Load(login, userModel.user.level);
        hunt.Load(login.TreasureHunt);
        if (login.isReconnected) DropMoves();
        else if (game.RoomId != 0) network.DropRequests(); // they refer to a room in which the player isn't any more
        game.ResetRoom();
    }

    // The player sees the table as it was before his last moves and gifts, so they mustn't count any more.
    void DropMoves()
    {
        bool hasLost = network.DropRequests(request => TableGuard.IsMove(request.Command) || request is SendGiftRequest);
        if (hasLost) notifications.AddNotification(QuellinConstants.NoAnswerText);
    }
}
