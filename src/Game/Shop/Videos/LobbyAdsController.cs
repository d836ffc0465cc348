/*
 * A footer button that acts by where the player is: in the lobby it starts a single video, in a
 * room it opens the popup with the series. AddTo must run before Refresh or Click, as both read
 * the lobby it stores. Refresh works out visibility and caption anew whenever the view changes, a
 * video has ended or the day is renewed. Remind runs beside this and makes the button hop now and
 * then.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>
/// The footer button for rewarded videos. It shows single ones and names their reward; to a player in a room it offers a series.
/// </summary>
public sealed class LobbyAdsController : FooterButton, ILobbyAddOn
{
    const string FreeCoins = "Free coins";
    const float Rest = 10, Hop = 0.18f, HintTime = 2; // seconds

    readonly AdsTools tools;
    readonly DayRenewedSignal dayRenewed;
    readonly EngineAds lobbyFreeCoins, roomFreeCoins;
    FancyLobbyView lobby = null!;

    public LobbyAdsController(AdsTools tools, DayRenewedSignal dayRenewed) : base(Icon.Video, FreeCoins, () => { })
    {
        this.tools = tools;
        this.dayRenewed = dayRenewed;
        lobbyFreeCoins = new(PlacementId.LobbyButton, this, tools);
        roomFreeCoins = new(PlacementId.SpecialRoom, this, tools);
    }

    public void AddTo(FancyLobbyView lobby)
    {
        this.lobby = lobby;
        lobby.FooterRight.Put(this, order: 1);
        lobby.RoomShown += Refresh;
        lobby.CarouselShown += Refresh;
        // The room's videos need no such handler, because the popup opened in Click gets Refresh
        // as its own callback.
        lobbyFreeCoins.AdViewEvent += Refresh;
        this.Listen(dayRenewed, Refresh);
        Refresh();
    }

    protected override void OnEnable() => Run(Remind());

    protected override void Click()
    {
        // The popup creates its own EngineAds with itself as owner, so the popup and not this
        // button is blocked during a video.
        if (lobby.IsInRoom) new SpecialRoomProgress(owner => new(PlacementId.SpecialRoom, owner, tools), Refresh).Show(tools.Popups);
        else if (lobbyFreeCoins.GetData() is { left: > 0 }) lobbyFreeCoins.Show(ignoreLimit: true);
        else Tooltip.Show(this, "No more videos here today", HintTime);
    }

    void Refresh()
    {
        // In a room, a started series stays on offer even if the total is used up, for example
        // with 2 of 5 views claimed. In the lobby the button also stays when no views are left,
        // and Click then shows the tooltip.
        Active = lobby.IsInRoom
            ? roomFreeCoins.GetData() is { left: > 0 } series && (series.HasProgress() || roomFreeCoins.HasPlacement())
            : lobbyFreeCoins.GetData() is { show: true };
        var single = lobby.IsInRoom ? null : lobbyFreeCoins.GetData();
        Caption = single is { left: > 0 } ? $"GET {TextUtil.GetFormattedChipString(single.reward)}" : FreeCoins;
        lobby.FooterRight.LayOut();
    }

    IEnumerator<Wait> Remind()
    {
        while (true)
        {
            yield return Wait.For(Rest);
            bool hasVideos = lobby.IsInRoom || lobbyFreeCoins.GetData() is { left: > 0 };
            // Without videos in the lobby the loop just rests and looks again, so it picks up
            // renewed views by itself.
            if (hasVideos) yield return Wait.For(ScaleTo(1.14f, Hop, Ease.SineOut).Repeat(Loop.BackAndForth, 2));
        }
    }
}
