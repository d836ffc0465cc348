/*
 * Takes over the server's answer at the end of a game: it copies balances, chest times and the
 * result into the user and hunt models, then reports the outcome to tracking. An unsuccessful
 * answer changes and reports nothing. Both reports take the step just played from
 * hunt.User.CurrentStep, which stays untouched here, while response.NextStep tells where the
 * player goes.
 */
using System.Globalization;
using System.Text.Json;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Keeps what a game has brought until the map can show it.</summary>
public sealed class TreasureHuntGameEndStateResponseCommand(TreasureHuntGameEndStateResponse response, TreasureHuntModel hunt,
    UserModel userModel, GameModel game, INetworkService network, IHTrackManager track) : Command
{
    bool HasPrize => response.Prize?.HasPrize() == true;

    public override void Execute()
    {
        if (!response.isSuccess()) return;
        userModel.user.Cash = response.Cash;
        userModel.user.chips = response.Coins;
        hunt.EndState = response;
        hunt.ChestExpired = response.ExpiredChestStep;
        hunt.NextChestTime = response.RemainingChestTime;
        hunt.NextChestStep = response.NextChestStep;
        // A 0 without a win keeps the earlier value; a 0 with a win is the grand prize and is
        // stored.
        if (response.NextStep != 0 || response.IsWinner) hunt.PreviousStep = response.NextStep;
        if (response.Prize?.HasCashItemsPrize() == true) network.Send(new GetCashItemsInfoRequest());
        if (HasPrize && hunt.ChestSteps.Contains(response.NextStep)) hunt.User.CollectedChests.Add(response.NextStep);
        ReportGame();
        ReportEvent();
        if (response.IsUserLeft) game.isGameInProgress = false; // the table itself may still show the last trick
    }

    void ReportGame()
    {
        // Winning an intermediate step logs 0 here, even if it brought a chest.
        long grandPrize = response is { IsWinner: true, NextStep: 0 } ? response.Prize?.Coins ?? 0 : 0;
        // The order matters: a win outranks the rest, and inactivity outranks leaving.
        string end = response.IsWinner ? "win" : !userModel.IsActive ? "not_active" : response.IsUserLeft ? "leave" : "lose";
        track.LogGameEnd(grandPrize,
            new("event", "treasure_hunt", end, Text(hunt.User.CurrentStep), HTrackHelper.getGenus(userModel, grandPrize)));
    }

    void ReportEvent()
    {
        int step = hunt.User.CurrentStep;
        if (response.IsWinner)
        {
            Report("step_win", step);
            if (response.NextStep == 0) Report("win", step, family: DescribePrize());
            else if (HasPrize) Report("mini_chest", step + 1, family: DescribePrize());
        }
        else
        {
            Report("step_lose", step, userModel.IsActive ? "lose" : "not_active");
            // The run counts as lost only when no life is left and no life package is offered.
            if (response is { Lives: 0, LifePackages: null or [] }) Report("lose", step);
        }
    }

    void Report(string kingdom, int step, string? type = null, string? family = null) =>
        track.LogTreasureHunt(new(kingdom, Text(step), type, family, HTrackHelper.getGenus(userModel, 0)), hunt.UniqueSessionId);

    /// <summary>
    /// Without a prize this gives zeros and an empty list; OfType also drops null items.
    /// </summary>
    string DescribePrize() => JsonSerializer.Serialize(new
    {
        Coins = response.Prize?.Coins ?? 0,
        Cash = response.Prize?.Cash ?? 0,
        CashItemPrizes = (response.Prize?.CashItemPrizes ?? []).OfType<JoinTreasureHuntResponse.CashItemPrize>().Select(item => new { item.Id, item.Days }),
    });

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
