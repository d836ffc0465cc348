/*
 * Passes calls on to the profile controller of one seat, to those of all seats, or to the display
 * of the table's information. At finds a seat by its place on the screen, and Each goes through
 * them all. A viewSeat is therefore an index into playerViews, not the server's seat number, which
 * has to be converted first. Some methods do more than forward: those for choosing trump or rank
 * also clear the tooltips of the other seats.
 */
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Calls that are forwarded to one seat, to all seats, or to the middle of the table.</summary>
public partial class PlayerViewManager
{
    public void UpdateProfileUser(int viewSeat, User user) => At(viewSeat).UpdateProfile(user);
    public void UpdateProfileLevel(int viewSeat) => At(viewSeat).UpdateProfileLevel();
    public void UpdateProfileChips(int viewSeat, bool animate) => At(viewSeat).UpdateProfileChips(animate);

    public void IncreaseTurnWins(int viewSeat) => At(viewSeat).IncreaseTurnWinsCount();
    public void ResetTrickCounter(int viewSeat) => At(viewSeat).ResetTurnWinsCounter();
    public void ResetAllTurnWinCounts() => Each(seat => seat.ResetTurnWinsCounter());
    public void ActivateTurnWin(int viewSeat, int count) => At(viewSeat).ActivateTurnWinsCounter(count);
    public void ActivateAllTurnWins(int count) => Each(seat => seat.ActivateTurnWinsCounter(count));
    public void DeactivateTurnWin(int viewSeat) => At(viewSeat).DeactivateTurnWinsCounter();
    public void DeactivateAllTurnWins() => Each(seat => seat.DeactivateTurnWinsCounter());

    public void StartProfileCountdownAnimation(int viewSeat, int seconds) => At(viewSeat).StartCountdownAnimation(seconds);
    public void StopProfileCountdownAnimation(int viewSeat) => At(viewSeat).StopCountdownAnimation();
    public void StopAllProfileCountdownAnimations() => Each(seat => seat.StopCountdownAnimation());

    /// <param name="isConfirmed">1 for a bid, anything else for a pass.</param>
    public void ShowBidTooltip(int viewSeat, int bidAmount, RankRule rankRule, int isConfirmed) =>
        At(viewSeat).ShowBidTooltip(bidAmount, rankRule, isConfirmed);
    public void ShowTrumpTooltip(int viewSeat, int trump) => At(viewSeat).ShowTrumpTooltip(trump);
    /// <summary>
    /// The other tooltips and the glow are handled in a callback, so the seat's ShowChoosingTooltip
    /// decides when that happens. Calling them here directly would take that timing away from it.
    /// </summary>
    public void ShowChoosingTrumpTooltip(int viewSeat) => At(viewSeat).ShowChoosingTooltip("Choosing Trump...", () =>
    {
        HideAllBidTooltipsExceptOne(viewSeat);
        StartProfileGlow(viewSeat);
    });

    /// <summary>
    /// Unlike the choice of trump, this clears the other seats at once, before its own text
    /// appears, and starts no glow.
    /// </summary>
    public void ShowChoosingRankTooltip(int viewSeat)
    {
        HideAllBidTooltipsExceptOne(viewSeat);
        ShowProfileTextTooltip(viewSeat, "Choosing Rank...");
    }

    /// <summary>
    /// Passes no callback, so this call itself neither clears the other seats nor starts a glow.
    /// </summary>
    public void ShowChoosingKittyCardsTooltip(int viewSeat) => At(viewSeat).ShowChoosingTooltip("Choosing Kitty Cards...");
    public void ShowProfileTextTooltip(int viewSeat, string text) => At(viewSeat).ShowTextTooltip(text);
    /// <summary>
    /// Each hands over controllers, not indices, so the exception is found by comparing
    /// controllers. With viewSeat 2, the seats 0, 1 and 3 are told to hide their tooltips, while
    /// seat 2 isn't touched.
    /// </summary>
    public void HideAllBidTooltipsExceptOne(int viewSeat) => Each(seat => { if (seat != At(viewSeat)) seat.HideBidTooltip(); });
    public void HideAllBidTooltips() => Each(seat => seat.HideBidTooltip());

    public void ActivateBidIndicator(int viewSeat, int bidAmount, RankRule rankRule) =>
        At(viewSeat).ActivateBidIndicator(bidAmount, rankRule);
    public void DeactivateBidIndicator(int viewSeat) => At(viewSeat).DeactivateBidIndicator();

    /// <summary>
    /// Nothing is kept here to end the glow with; that goes through the seat again, by
    /// StopProfileGlow or StopAllProfileGlows.
    /// </summary>
    public void StartProfileGlow(int viewSeat) => At(viewSeat).GetGlowTween(loops: -1, PulseSeconds);
    public void StopProfileGlow(int viewSeat) => At(viewSeat).StopGlowTween();

    public void StopAllProfileGlows()
    {
        // The team's glow is held by this class and not by a seat, so stopping the seats one by
        // one would leave it out. It may be null, and then only the seats are stopped.
        teamGlow?.Kill();
        Each(seat => seat.StopGlowTween());
    }

    public void OpenWings(int viewSeat) => SetWingsAnimation(viewSeat, open: true);
    public void CloseWings(int viewSeat) => SetWingsAnimation(viewSeat, open: false);
    /// <summary>
    /// OpenWings and CloseWings both end here, so a change to how one seat's wings move belongs in
    /// this method. SetAllProfileWingsAnimation goes to the seats directly and would need the same
    /// change.
    /// </summary>
    public void SetWingsAnimation(int viewSeat, bool open) => At(viewSeat).SetWingsAnimation(open);
    public void SetAllProfileWingsAnimation(bool open) => Each(seat => seat.SetWingsAnimation(open));
    public void SetWingsSpreadable(int viewSeat, bool canSpread) => At(viewSeat).canWingsSpread = canSpread;
    public void SetAllProfileWingsSpreadable(bool canSpread) => Each(seat => seat.canWingsSpread = canSpread);

    public void SetTableInfoText(string text) => gameTableInfoController.SetInfoText(text);
    public void SetTableTrumpAndRankRule(int trump, RankRule rankRule) => gameTableInfoController.SetInfoTrump(trump, rankRule);
    public void StartTableInfoCountdown(int seconds) => gameTableInfoController.StartCountdownText(seconds);
    public void StopTableInfoCountdown() => gameTableInfoController.StopCountdownText();
    /// <summary>
    /// The answer comes from the display itself; no second flag is kept here that would have to
    /// follow its starts and stops.
    /// </summary>
    public bool IsTableInfoCountdownActive() => gameTableInfoController.CountdownActive;

    /// <summary>
    /// The index isn't checked here, so callers have to pass a seat that exists in playerViews.
    /// </summary>
    ProfileController At(int viewSeat) => playerViews[viewSeat].profileController;

    /// <summary>
    /// Runs the action at once, seat after seat in the order of playerViews.
    /// </summary>
    void Each(Action<ProfileController> action)
    {
        foreach (var seat in playerViews) action(seat.profileController);
    }
}
