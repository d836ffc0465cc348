/*
 * Puts the list of players into a popup, with tabs for all players and for friends. Show sets up
 * the tabs, makes the list wait and starts a loading indicator; LoadList later hides the indicator
 * and fills the list. The indicator's ticket is kept so that closing or destroying the panel hides
 * it as well.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Lists the players who can be invited to the table. Add it to the scene; it opens as a popup.</summary>
public sealed class ChallengePanel : Popup
{
    readonly PopupManager popups;
    readonly LoadingWidgetService loadingWidgetService;
    readonly GameModel gameModel;
    readonly TabBar modes = new(["All players", "Friends"]) { Size = new(380, 48) };
    readonly Label friendsHint = new(ChallengeScroller.FriendsHint, Text.Small, Palette.Clay);
    readonly ChallengeScroller scroller;
    LoadingWidgetService.Ticket? waiting;

    public ChallengePanel(PopupManager popups, LoadingWidgetService loadingWidgetService, GameModel gameModel,
        InviteUserRequestSignal inviteSignal, ProfilePictureHelper pictures) : base("Invite players", 940, 640)
    {
        this.popups = popups;
        this.loadingWidgetService = loadingWidgetService;
        this.gameModel = gameModel;
        scroller = Paper.Add(new ChallengeScroller(Paper.Size.X, inviteSignal, pictures), Place.Bottom(0).ByEdge);
        Paper.Add(modes, Place.Top(28));
        Paper.Add(friendsHint, Place.Top(8));
        modes.Changed += mode => scroller.SwitchMode(friends: mode == 1);
    }

    /// <summary>Opens the panel with a loading indicator. The caller requests the list.</summary>
    public void Show()
    {
        modes.Active = gameModel.GetRoomType() != RoomType.Classic;
        // With the tabs hidden there would be no way back from the friends, so the first tab is
        // chosen.
        if (!modes.Active) modes.Selected = 0;
        friendsHint.Active = !modes.Active; // otherwise the list of friends says it
        // The list stands on the bottom edge. Its height leaves 66 units above it for the tabs, or
        // 30 if there is only the hint.
        scroller.Size = new(Paper.Size.X, Paper.Size.Y - (modes.Active ? 66 : 30));
        // This follows the choice of the tab, because a reload caused by a tab change could show
        // the notice that nobody is there.
        scroller.AwaitList();
        Show(popups);
        waiting = loadingWidgetService.ShowCanvas(delay: OpeningDuration, interactable: true);
        waiting.IsRequest = true;
    }

    public void LoadList(IEnumerable<User> friends, IEnumerable<User> users)
    {
        waiting?.Hide();
        scroller.Initialize(friends, users);
    }

    public void Close()
    {
        waiting?.Hide();
        Dismiss();
    }

    protected override void Leave() => Close();

    protected override void OnDestroy() => waiting?.Hide();
}
