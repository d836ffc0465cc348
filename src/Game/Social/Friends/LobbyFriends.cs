/*
 * Adds the friends panel and its button to the lobby, and keeps the number on the button up to
 * date. The first number comes from the user model, later ones from two signals. ShowCount clears
 * it when nobody is online or Facebook hides the friends.
 */
using System.Globalization;

namespace Quellin.Game;

/// <summary>The friends' button in the lobby, with the number of those who are online.</summary>
public sealed class LobbyFriends(FriendsListController panel, UserModel userModel, IFacebookService facebook,
    FriendListRetrievedSignal retrieved, FriendListUpdatedSignal updated) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        lobby.Panels.Add(panel);
        lobby.FooterLeft.Put(panel.Button, order: 0);
        lobby.Listen(retrieved, ShowCount);
        lobby.Listen(updated, (_, _, online) => ShowCount(online));
        ShowCount(userModel.numberOfOnlineFriends);
    }

    void ShowCount(int online)
    {
        bool isListed = online > 0 && !facebook.HidesFriendsOf(userModel.user);
        panel.News = isListed ? online.ToString(CultureInfo.InvariantCulture) : "";
    }
}
