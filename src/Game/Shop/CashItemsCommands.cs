using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The catalogue has come: whoever shows goods or colours shows them anew.</summary>
public sealed class CashItemsChangedSignal : Signal;

/// <summary>Takes in what can be bought with cash and what the player has of it.</summary>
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

/// <summary>The next player on this computer doesn't have what this one has bought.</summary>
public sealed class ForgetCashItemsCommand(IEmojiService emojis, ITableColorService tableColors, RemainingCardsService remainingCards) : Command
{
    public override void Execute()
    {
        emojis.Reset();
        tableColors.Reset();
        remainingCards.Reset();
    }
}

/// <summary>A message of the inbox has sold something, for chips or for cash.</summary>
public sealed class BuyFeaturesResponseCommand(BuyFeaturesResponse response, UserModel userModel, RefreshUserInfoSignal refreshed,
    BuyFeaturesCompleteSignal complete) : Command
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
    }
}
