using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The catalogue of items for cash has arrived or changed.</summary>
public sealed class CashItemsChangedSignal : Signal;

/// <summary>Stores which items can be bought with cash and which of them the player owns.</summary>
public sealed class GetCashItemsInfoResponseCommand(GetCashItemsInfoResponse response, IEmojiService emojis, ITableColorService tableColors,
    RemainingCardsService remainingCards, CashItemsChangedSignal changed) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        var (all, own) = (response.CashItems, response.UserCashItems);
        emojis.Init(all?.Emojis, own?.Emojis, own?.FreeEmojiSets);
        tableColors.Initialize(all?.TableColors, own?.UserTableColors);
        remainingCards.Initialize(all?.RemainingCards, own?.UserRemainingCards, own?.UserHadBoughtRemainingCards == true);
        changed.Dispatch();
    }
}

/// <summary>Forgets the player's items before another one signs in.</summary>
public sealed class ForgetCashItemsCommand(IEmojiService emojis, ITableColorService tableColors,
    RemainingCardsService remainingCards) : Command
{
    public override void Execute()
    {
        emojis.Reset();
        tableColors.Reset();
        remainingCards.Reset();
    }
}

/// <summary>Buys what an inbox message offers.</summary>
public sealed class BuyFeaturesRequestCommand(BuyFeaturesRequest request, CashPurchases purchases) : Command
{
    public override void Execute() => purchases.Send(request, request.MessageId);
}

/// <summary>The response to a purchase from an inbox message.</summary>
public sealed class BuyFeaturesResponseCommand(BuyFeaturesResponse response, UserModel userModel, RefreshUserInfoSignal refreshed,
    BuyFeaturesCompleteSignal complete, CashPurchases purchases) : Command
{
    public override void Execute()
    {
        if (response.isSuccess())
        {
            var user = userModel.user;
            var (chips, cash) = (user.chips, user.Cash);
            user.chips = response.Coins;
            user.Cash = response.Cash;
            refreshed.Dispatch(chips, cash);
        }
        complete.Dispatch(response.isSuccess());
        if (response.isSuccess()) purchases.Succeed(ProtocolConstants.BuyFeaturesCommand);
        else purchases.Refuse(ProtocolConstants.BuyFeaturesCommand, isExplained: response.error_code == ErrorCodes.NotEnoughMoney.ToInt());
    }
}
