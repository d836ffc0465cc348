/*
 * Buys and selects colours for the felt. The request commands check the colour and the cash
 * locally before they send anything, and the response commands take over the server's answer. A
 * purchase changes the colours after the server's answer, whereas a selection is applied at once.
 * Views are told through RefreshTableColorsSignal.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Game;

public sealed class BuyTableColorRequestCommand(int id, ITableColorService colors, UserModel userModel, CashPurchases purchases,
    CashShortfall shortfall, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        // An id that the catalogue doesn't contain is dropped silently.
        if (colors.GetById(id) is not { } color) return;
        if (userModel.user.Cash < color.Price) shortfall.ForTableColor();
        else if (color.IsExpired)
        {
            logger.D($"Buy TableColor: {id}");
            purchases.Send(new BuyTableColorRequest(id), id);
        }
    }
}

/// <summary>Selects a colour as soon as it is bought.</summary>
public sealed class BuyTableColorResponseCommand(BuyTableColorResponse response, ITableColorService colors, CashBalance cash,
    CashPurchases purchases, CashShortfall shortfall, RefreshTableColorsSignal refresh, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        if (response.isSuccess()) TakeOver();
        else
        {
            // Too little cash gets its own explanation below, so Refuse is told that the reason is
            // covered.
            bool isShort = response.error_code == ErrorCodes.NotEnoughCash.ToInt();
            purchases.Refuse(BuyTableColorCommand, isExplained: isShort);
            if (isShort) shortfall.ForTableColor();
        }
    }

    void TakeOver()
    {
        logger.D($"Table#{response.Id} activated for {response.RemainingSeconds} seconds.");
        colors.Activate(response.Id, response.RemainingSeconds);
        // The catalogue may lack the id; then nothing is selected, but cash and purchase are still
        // brought up to date.
        if (colors.GetById(response.Id) != null) colors.Select(response.Id);
        cash.Update(response.RemainingCash);
        // Follows the changes to colours and cash, because listeners read the new state from the
        // services.
        refresh.Dispatch();
        purchases.Succeed(BuyTableColorCommand, response.Id);
    }
}

/// <summary>Changes the table's colour without waiting for the server.</summary>
public sealed class SelectTableColorRequestCommand(int id, ITableColorService colors, INetworkService network,
    RefreshTableColorsSignal refresh, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        // Selecting needs a bought colour or a price of 0. A colour for 50 that isn't active stops
        // here, while a free one passes without being activated.
        if (colors.GetById(id) is not { } color || (!color.IsActive && color.Price != 0)) return;
        logger.D($"Select TableColor: {id}");
        colors.Select(id);
        refresh.Dispatch();
        network.Send(new SelectTableColorRequest(id));
    }
}

public sealed class SelectTableColorResponseCommand(SelectTableColorResponse response, ITableColorService colors, SettingsModel settings,
    RefreshTableColorsSignal refresh, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        logger.D($"Switching color to {response.NewColorId} from {response.FinishedId}");
        // After a refusal or for an unknown id the setting keeps its value. The refresh goes out
        // in either case.
        if (response.isSuccess() && colors.GetById(response.NewColorId) != null) settings.PreferredTableColor = response.NewColorId;
        refresh.Dispatch();
    }
}
