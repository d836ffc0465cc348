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
