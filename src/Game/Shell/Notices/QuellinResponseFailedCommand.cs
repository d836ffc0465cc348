/*
 * Reacts to a request that the server has refused. A lack of money leads to the shop through
 * OfferCoins. Any other error goes to Explain, which picks a sentence from the error code and the
 * command, or null if the player should hear nothing.
 */
using Quellin.Protocol;
using Quellin.Wiring;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Game;

/// <summary>Explains to the player why the server has refused a request. Requests whose own commands explain it are left out.</summary>
public sealed class QuellinResponseFailedCommand(Response response, INotificationService notifications, GameModel game, OpenShopSignal openShop,
    OpenBuyCoinsPanelSignal openBuyCoinsPanel) : Command
{
    /// <summary>
    /// Requests that the game sends by itself, purchases, which are explained elsewhere, and moves, which are taken back visibly.
    /// </summary>
    static readonly HashSet<int> withoutWords =
    [
        pingCommand, authenticateCommand, tableListCommand, lobbyUpdateCommand, onlineFriendsStatusCommand, gameDataUpdateCommand,
        userSettingsCommand, getCashItemsInfoCommand, ReadyToPlayCommand, TreasureHuntChestEndCommand,
        BuyFeaturesCommand, buyEmojiSetCommand, BuyTableColorCommand, SelectTableColorCommand, BuyRemainingCardsCommand,
        makeBidCommand, chooseTrumpCommand, chooseRankRuleCommand, chooseTrumpAndRankRuleCommand, chooseKittyCommand, completeKittyCommand,
        throwCardCommand
    ];

    public override void Execute()
    {
        // Checked before Explain, so withoutWords doesn't apply here: even a purchase on that list
        // opens the shop if the money is missing.
        if (response.error_code == ErrorCodes.NotEnoughMoney.ToInt()) OfferCoins();
        else if (Explain(response.error_code, response.command) is { } reason) notifications.AddNotification(reason);
    }

    void OfferCoins()
    {
        // Both conditions are needed: other requests made in a classic room, and playNowCommand
        // with another room type, count as PurchaseCategory.Room.
        bool isForClassicRoom = response.command == playNowCommand && game.GetRoomType() == RoomType.Classic;
        var category = isForClassicRoom ? PurchaseCategory.Lobby : PurchaseCategory.Room;
        var origin = new PurchaseEventData(category, PurchaseType.NotEnough);
        // The copy made by "with" carries the room, while origin itself stays without it and goes
        // to the coins panel in that form.
        openShop.Dispatch(ShopController.Panel.Coin, ShopController.Trigger.NotEnoughCoinsNotification,
            origin with { RoomId = game.RoomId, RoomType = game.GetRoomType() });
        openBuyCoinsPanel.Dispatch(BuyCoinsPanel.Trigger.NotEnoughCoinsNotification, BuyCoinsPanel.Type.Coin, origin);
    }

    /// <summary>
    /// The order of the cases matters. The silent pairs come first: 39 with userBanErrorCommand
    /// gives null, because UserBanErrorResponseCommand names the banned player itself, but 39 with
    /// another command gives the sentence about the friend. The codes with a sentence follow, so
    /// withoutWords silences just the codes that have none: a throwCardCommand refused with 4 still
    /// says that the table is full. The last case also stays silent for commands without a request,
    /// since the player has asked for nothing.
    /// </summary>
    static string? Explain(int error, int command) => (error, command) switch
    {
        (3, joinRoomCommand) or (14, removeFriendCommand) or (17, JoinStepCommand or joinTableCommand) or (39 or 40, userBanErrorCommand) => null,
        (3 or 15, _) => "You need to increase your level to unlock this room.",
        (4, _) => "Table is full.",
        (8, _) => "You cannot sit here because you are banned by one of the players at this table.",
        (16, _) => "Your friend just left the table.",
        (19, _) => "Table you tried to join has been closed.",
        (35, _) => "You are banned from Partnership games.",
        (36, _) => "You are banned from Solo games.",
        (37, _) => "You are banned from playing with friends.",
        (38, _) => "You are banned from playing with users on the same IP.",
        (39, _) => "Your friend is banned from playing with friends.",
        (40, _) => "Your friend is banned from playing with users on the same IP.",
        (_, chatMessageCommand) => QuellinConstants.NotSentText,
        _ => Commands[command].Request == null || withoutWords.Contains(command) ? null : QuellinConstants.ErrorText
    };
}
