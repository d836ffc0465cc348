/*
 * Requests a longer view of the remaining cards and applies the server's answer. The first command
 * sends the request or reports a shortfall of cash, and the second unlocks the time or reports the
 * refusal. A request that passes the local check can still be refused for lack of cash.
 */
using Quellin.Protocol;
using Quellin.Wiring;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Game;

/// <summary>Unlike other goods the view can be bought for longer while the player still has it.</summary>
public sealed class BuyRemainingCardsRequestCommand(int remainingCardsId, RemainingCardsService service, UserModel userModel,
    CashPurchases purchases, CashShortfall shortfall) : Command
{
    public override void Execute()
    {
        // An unknown id ends the command silently.
        if (service.GetItem(remainingCardsId) is not { } plan) return;
        // One of the three is enough, so a plan that costs 10 is requested with 5 cash if nothing
        // was bought before.
        bool canPay = userModel.user.Cash >= plan.Price || service.IsFreeForPlayer(plan) || !service.AlreadyBought;
        if (canPay) purchases.Send(new BuyRemainingCardsRequest(plan.Id), plan.Id);
        else shortfall.ForRemainingCards();
    }
}

public sealed class BuyRemainingCardsResponseCommand(BuyRemainingCardsResponse response, RemainingCardsService service, CashBalance cash,
    CashPurchases purchases,
    CashShortfall shortfall, BuyFeaturesCompleteSignal complete, UpdateRemainingCardsSignal update) : Command
{
    public override void Execute()
    {
        if (response.isSuccess()) TakeOver();
        else
        {
            bool isShort = response.error_code == ErrorCodes.NotEnoughCash.ToInt();
            complete.Dispatch(false);
            // A shortage counts as explained, because the shortfall call below deals with it.
            purchases.Refuse(BuyRemainingCardsCommand, isExplained: isShort);
            if (isShort) shortfall.ForRemainingCards();
        }
    }

    void TakeOver()
    {
        complete.Dispatch(true);
        // Balance and time come from the response and aren't calculated from the plan.
        cash.Update(response.RemainingCash);
        service.Unlock(response.RemainingSeconds);
        update.Dispatch(response);
        purchases.Succeed(BuyRemainingCardsCommand);
    }
}
