using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>One of the plans by which a player may see the remaining cards.</summary>
/// <param name="IsMain">The table itself offers it.</param>
public sealed record RemainingCardsModel(int Id, int Price, int Days, int Order, bool IsMain)
{
    public RemainingCardsModel(GetCashItemsInfoResponse.RemainingCardsPrint print)
        : this(print.Id, print.Price, print.Days, print.Order, print.IsMain) { }

    public bool IsFree => Price == 0;
}
