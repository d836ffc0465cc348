/*
 * Adds a chip counter and the buying sheet to a table and connects them by signals. A click on the
 * counter dispatches the open signal, and TableStore then shows the sheet unless the gate reports
 * a ban. The counter polls its value through the function that TableStore passes in, and animates
 * from the last shown number to the new one.
 */
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The player's chips in the header of a table, and the sheet that sells more of them.</summary>
public sealed class TableStore(InGameBuyCoinsView sheet, PurchaseGate gate, UserModel userModel, GameModel game, TreasureHuntModel hunt,
    OpenBuyCoinsPanelSignal open, PurchaseVerifiedSignal verified) : ITableAddOn
{
    public bool InPractice => true;

    public void AddTo(TableScreen table)
    {
        table.Panels.Add(sheet);
        table.Header.Left.Put(new TableBuyCoinsButton(CountChips, open), order: 0);
        table.Listen(open, (trigger, type, data) =>
        {
            if (!gate.IsBanned()) sheet.Show(trigger, type, data);
        });
        // Trigger still names what last opened the sheet. Without a settings panel at this table
        // nothing happens.
        table.Listen(verified, () =>
        {
            // The sheet was opened because a table colour was too expensive.
            if (sheet.Trigger == BuyCoinsPanel.Trigger.GameScreenTableColorButton)
                table.Panels.Children.OfType<SettingsPanel>().FirstOrDefault()?.Open();
        });
    }

    /// <summary>
    /// Uncollected coins of a treasure hunt are left out: 1000 chips with 200 uncollected count as
    /// 800.
    /// </summary>
    long CountChips() => userModel.user.chips - (game.IsTreasureHunt ? hunt.Uncollected.CoinReward : 0);
}

public sealed class TableBuyCoinsButton : Node
{
    const float RefreshSeconds = 0.25f;

    readonly Func<long> countChips;
    readonly CurrencyCounter chips;
    /// <summary>
    /// The number last given to the counter, and the start of its next animation.
    /// </summary>
    long shown;

    public TableBuyCoinsButton(Func<long> countChips, OpenBuyCoinsPanelSignal open)
    {
        this.countChips = countChips;
        Size = new(176, 42);
        var origin = new PurchaseEventData(PurchaseCategory.Table, PurchaseType.ShopButton);
        chips = Add(new CurrencyCounter(Token.Chip, 176,
            () => open.Dispatch(BuyCoinsPanel.Trigger.GameScreenBuyCoinsButton, BuyCoinsPanel.Type.Coin, origin)));
    }

    protected override void OnEnable()
    {
        // Starts from the current number without animation, so changes from the time before aren't
        // played back.
        shown = countChips();
        chips.UpdateCurrency(shown, shown, animate: false);
        Run(Watch());
    }

    // Not every change of the chips is announced by a signal.
    IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.For(RefreshSeconds);
            long now = countChips();
            if (now == shown) continue;
            chips.UpdateCurrency(shown, now, animate: true);
            shown = now;
        }
    }
}
