/*
 * Shows made-up friends in the lobby and another player's profile at a table. The first page adds
 * the panel and its footer button to the lobby that it finds, then steps through three states a
 * second apart; the second fills the profile panel with a ready answer and changes its tab after a
 * second.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The friends in the lobby: the list, removing friends, and the empty list.</summary>
sealed class FriendsPage() : LobbyPage("Friends")
{
    static readonly string[] Names = ["Robin", "Amara Obi", "Milo", "Selma", "Bastian", "Bartholomew Jonathan Smith"];

    public override float[] Moments => [0.9f, 1.9f, 2.9f];

    /// <summary>
    /// Made for what its constructor does with the stage; the object itself isn't used here.
    /// </summary>
    protected override void OnCreate() => _ = new Panels(Stage!, new Silence(), new Silence());

    protected override IEnumerator<Wait> Play()
    {
        var lobby = Find<FancyLobbyView>()!;
        var panel = lobby.Panels.Add(new FriendsListController(People.Pictures) { Reward = 100 });
        lobby.FooterLeft.Put(panel.Button, order: 0).News = "2";
        panel.Scroller.SetData(Names.Select(MakeFriend), keepPosition: false);
        panel.SwitchTo(FriendsListState.Guest, offersFacebook: false, hasFriends: true);
        panel.Open();
        yield return Wait.For(1);
        // Remove mode and panel state are set separately, so both change together here and below.
        panel.SetRemoveMode(true);
        panel.SwitchTo(FriendsListState.RemoveFriends, offersFacebook: false, hasFriends: true);
        yield return Wait.For(1);
        panel.SetRemoveMode(false);
        panel.SwitchTo(FriendsListState.GuestNoFriends, offersFacebook: true, hasFriends: false);
    }

    /// <summary>
    /// The index picks the cases: 0 is online and at a table, 1 just online, the rest offline, and
    /// 3 has sent_coins set.
    /// </summary>
    static Friend MakeFriend(string name, int index) => new()
    {
        uid = $"{1013 + index}",
        first_name = name,
        last_name = "",
        level = 12 + 7 * index,
        chips = 9_150 + 101_300 * index,
        game_friend = true,
        platform = LoginPlatform.GUEST,
        isOnline = index < 2,
        isInTable = index == 0,
        sent_coins = index == 3 ? 1 : 0,
    };
}

/// <summary>The profile of another player, with the form for reporting him.</summary>
sealed class ProfilePage() : TablePage("Profile")
{
    public override float[] Moments => [0.9f, 1.9f];

    protected override IEnumerator<Wait> Play()
    {
        Get<GameServer>().Start(ServerType.Test);
        var panel = Scene.Add(Get<ProfilePanel>());
        // Team and solo figures add up to the total, 1904 + 414 = 2318 games, and the rates are
        // wins per games: 1276 / 2318 is 55 percent.
        panel.Show(new UserProfileResponse
        {
            User = new() { UserId = 16, FirstName = "Amara", LastName = "Obi", Level = 45, Chips = 1_204_300, PlatformType = LoginPlatform.GUEST },
            friendCount = 128,
            country = "-",
            FriendAddStatus = 1,
            totalStats = new() { gamesPlayed = 2318, gamesWon = 1276, boston = 23, SuccessRate = 55 },
            teamStats = new() { gamesPlayed = 1904, gamesWon = 1085, boston = 21, SuccessRate = 57 },
            soloStats = new() { gamesPlayed = 414, gamesWon = 191, boston = 2, SuccessRate = 46 },
        });
        yield return Wait.For(1);
        panel.Find<Controls.TabBar>()!.Selected = 2;
        yield return Wait.For(1);
    }
}
