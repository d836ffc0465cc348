/*
 * Sends the player's gift to the server and applies announced gifts to GameModel. The signal is
 * dispatched last, so its listeners find the gift, buyer and chips already updated.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class SendGiftRequestCommand(int giftId, short receiver, INetworkService network) : Command
{
    public override void Execute() => network.Send(new SendGiftRequest(giftId, receiver));
}

/// <summary>Somebody at the table has received a gift. The message is ignored if it arrives after the player has left.</summary>
public sealed class SendGiftResponseCommand(SendGiftResponse response, GameModel game, SendGiftSignal given) : Command
{
    public override void Execute()
    {
        bool hasSeat = response.Receiver >= 0 && response.Receiver < game.gifts?.Count && response.Receiver < game.giftBuyers?.Count;
        if (!response.isSuccess() || !hasSeat) return;
        // A small number is a seat and is looked up; a larger one is already the user's id. An
        // empty seat gives 0, and the gift is ignored.
        long sender = response.Sender < SeatPlaces.Count ? game.GetUserFromPosition(response.Sender)?.longUID ?? 0 : response.Sender;
        if (sender == 0) return;
        game.gifts![response.Receiver] = response.Id;
        game.giftBuyers![response.Receiver] = sender;
        game.SetChips($"{sender}", response.Chips);
        given.Dispatch(response);
    }
}
