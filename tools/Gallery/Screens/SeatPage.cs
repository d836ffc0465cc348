/*
 * Drives the player views through a whole game: two players wait, four are seated, they bid, they
 * win tricks, and at last a spectator takes the place of a computer player. Play sets the two
 * fields first, because Bid and PlayTricks use them. Those two are sequences of their own whose
 * waits Play passes on, so the steps run strictly one after the other.
 */
using Quellin.Engine;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>Players arrive, bid and win tricks; then a spectator sits down.</summary>
sealed class SeatPage() : TablePage("Seats")
{
    PlayerViewManager seats = null!;
    DealerToken dealer = null!;

    public override float[] Moments => [0.5f, 2, 4, 6, 7.5f, 10.5f, 11.5f, 13];

    protected override IEnumerator<Wait> Play()
    {
        seats = Scene.Add(Get<PlayerViewManager>());
        dealer = Scene.Add(Get<DealerToken>());
        // Seats 1 and 3 are null, which stands for empty places.
        User?[] some = [Model.players![0], null, Model.players[2], null];
        seats.SetupPlayerViews(some, 0, isSpectator: false);
        seats.SetTableInfoText("Waiting for players...");
        yield return Wait.For(1);
        seats.SetupPlayerViews(Model.players, 0, isSpectator: false);
        seats.StartTableInfoCountdown(5);
        seats.GlowTeamsOnGameStart();
        yield return Wait.For(2);
        // The loop is needed: calling Bid alone would only create the iterator and run none of its
        // steps.
        foreach (var step in Bid()) yield return step;
        foreach (var step in PlayTricks()) yield return step;
        yield return Wait.For(2);
        // Now seen from position 1 as a spectator, with a computer player in place of players[2].
        seats.SetupPlayerViews([Model.players[0], Model.players[1], new User(isBot: true), Model.players[3]], 1, isSpectator: true);
        yield return Wait.For(1);
        seats.ChangeState(1, PlayerViewEvent.SWITCH_TO_PROFILE, Model.players[2]);
        // The model gets the new position before the views move from 1 to 2.
        Model.MyPosition = 2;
        seats.AnimatePlayerViews(Model.players, 1, 2);
    }

    IEnumerable<Wait> Bid()
    {
        seats.SetTableInfoText("");
        seats.gameTableInfoController.Reset();
        dealer.ActivateToken(3);
        // Seats 3 and 1 show a bid of 0; only seat 2 bids, with 4.
        seats.ShowBidTooltip(3, 0, RankRule.NOTRUMP, 0);
        seats.ShowBidTooltip(1, 0, RankRule.NOTRUMP, 0);
        seats.ShowBidTooltip(2, 4, RankRule.UPTOWN, 1);
        seats.StartProfileCountdownAnimation(0, 4);
        yield return Wait.For(2);
        // Stops the countdown of seat 0 before seat 2 gets its own for choosing trump.
        seats.StopAllProfileCountdownAnimations();
        seats.ActivateBidIndicator(2, 4, RankRule.UPTOWN);
        seats.ShowChoosingTrumpTooltip(2);
        seats.StartProfileCountdownAnimation(2, 15);
        yield return Wait.For(2);
    }

    IEnumerable<Wait> PlayTricks()
    {
        // Clears what Bid left running: the countdown of seat 2 and the tooltips.
        seats.StopAllProfileCountdownAnimations();
        seats.HideAllBidTooltips();
        seats.SetTableTrumpAndRankRule(2, RankRule.UPTOWN);
        int[] tricks = [2, 1, 1, 0];
        for (int seat = 0; seat < 4; seat++) seats.ActivateTurnWin(seat, tricks[seat]);
        seats.SetAllProfileWingsAnimation(open: true);
        (Model.players![0]!.chips, Model.players[1]!.chips, Model.players[3]!.chips) = (90_000, 64_700, 200_000);
        // The update gets only a seat and no amount, so the chips have to be changed in the model
        // first. Seat 2 keeps its chips and gets no update.
        seats.UpdateProfileChips(0, animate: true);
        seats.UpdateProfileChips(1, animate: true);
        seats.UpdateProfileChips(3, animate: true);
        // Gives each seat another bid and rule: seat 0 has 4 with rule 0, seat 3 has 7 with rule
        // 3.
        for (int seat = 0; seat < 4; seat++) seats.ActivateBidIndicator(seat, 4 + seat, (RankRule)seat);
        yield return Wait.For(0.5);
    }
}
