/*
 * Sends the request for an emoji set and later applies the server's answer. The request goes out
 * only for a known set that isn't unlocked. Nothing is unlocked or paid on the player's side until
 * the response command has updated the cash.
 */
using Quellin.Protocol;
using Quellin.Wiring;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Game;

public sealed class BuyEmojiSetRequestCommand(int setId, IEmojiService emojis, UserModel userModel, CashPurchases purchases,
    CashShortfall shortfall) : Command
{
    public override void Execute()
    {
        if (emojis.GetEmojiSet(setId) is not { } set || !userModel.IsUserLoggedIn) return;
        // A free set passes whatever its price: with 0 cash and a price of 5 the request is still
        // sent.
        if (userModel.user.Cash < set.Price && !set.IsFree) shortfall.ForEmojiSet();
        else if (!set.IsUnlocked()) purchases.Send(new BuyEmojiSetRequest(setId), setId);
    }
}

public sealed class BuyEmojiSetResponseCommand(BuyEmojiSetResponse response, IEmojiService emojis, CashBalance cash,
    CashPurchases purchases) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess())
        {
            purchases.Refuse(buyEmojiSetCommand);
            return;
        }
        cash.Update(response.RemainingCash);
        emojis.UnlockEmojiSet(response.EmojiSetId, response.RemainingSeconds);
        purchases.Succeed(buyEmojiSetCommand, response.EmojiSetId);
    }
}
