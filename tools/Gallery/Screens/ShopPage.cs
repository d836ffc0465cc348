/*
 * Leads through the four panels of the shop: main, emojis, table colours and features. Play shows
 * a panel, fills it with invented goods, and waits before it goes on. Load brings the cards of the
 * two item panels into different states, while Sets and Colors make goods that are new, free or
 * already owned.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using static Quellin.Protocol.GetCashItemsInfoResponse;

namespace Quellin.Gallery;

/// <summary>The shop in the lobby, and the states of all its items.</summary>
sealed class ShopPage() : LobbyPage("Shop")
{
    static readonly string[] Lit = ["2C8FA0", "3E64A8", "A9424F", "80539E", "84913F", "C26F45", "69737F"];

    public override float[] Moments => [0.9f, 1.9f, 2.2f, 3.9f, 4.2f, 5.5f, 6.8f];

    /// <summary>
    /// Play runs from OnStart, so the panels exist before the shop is added.
    /// </summary>
    protected override void OnCreate() => _ = new Panels(Stage!, new Silence(), new Silence());

    protected override IEnumerator<Wait> Play()
    {
        var shop = Add(new ShopController());
        shop.Show(ShopController.Panel.Main);
        shop.Find<ShopWalletBehaviour>()!.Show(new() { chips = 128_450, Cash = 340 });
        // The 7 is the number of colours in Lit; keep them equal.
        shop.Find<ShopMainPanelController>()!.ShowGoods(newEmojiSets: 2, colors: 7);
        yield return Wait.For(1);

        shop.Show(ShopController.Panel.Emoji);
        // Reversed, so that set 4 comes first and set 1, the owned one, last, as Load expects.
        Load(shop.Find<ShopEmojiPanelController>()!, Sets().Reverse());
        yield return Wait.For(2);

        shop.Show(ShopController.Panel.TableColor);
        Load(shop.Find<ShopTableColorPanelController>()!, Colors());
        yield return Wait.For(2);

        shop.Show(ShopController.Panel.Features);
        var cards = shop.Find<ShopRemainingCardsController>()!;
        RemainingCardsModel[] plans = [new(19, 30, 3, 19, true), new(20, 60, 7, 20, false), new(21, 200, 30, 21, false)];
        // The main plan is passed with 0 in place of its price, the others with their own.
        cards.ShowPlans(plans.Select(plan => (plan, plan.IsMain ? 0 : plan.Price)));
        yield return Wait.For(1);
        cards.ShowPurchase(1);
    }

    // The first is bought while the page shows it, the second is too expensive, the player owns the last.
    static void Load(ShopItemsPanel panel, IEnumerable<ICashItem> goods)
    {
        // Show has to come first, since the cards are taken from the panel afterwards. The special
        // states follow the general UpdateView, which could otherwise overwrite them. At least two
        // goods are needed.
        panel.Show(goods);
        foreach (var card in panel.Cards) card.UpdateView(isBeingBought: false);
        panel.Cards[0].ShowPurchase();
        panel.Cards[1].ShowNotEnoughCash();
    }

    IEnumerable<EmojiModel> Sets()
    {
        // Uses the stage's clock, which the models get too, so both measure from the same time.
        int nextWeek = (int)Stage!.Clock.GetUtcNow().AddDays(7).ToUnixTimeSeconds();
        // Prices run from 40 to 160. Only set 3 has a date until which it counts as new, and only
        // set 1 has time left, 12 days.
        for (int id = 1; id <= 4; id++)
        {
            var print = new EmojiSetPrint { Id = id, Price = 40 * id, TimeDays = 7, SortOrder = id, DisplayNewUntilDate = id == 3 ? nextWeek : 0 };
            yield return new EmojiModel(print, Stage.Clock) { RemainingSeconds = id == 1 ? 12 * 86_400 : 0 };
        }
    }

    IEnumerable<TableColorModel> Colors()
    {
        for (int i = 0; i < Lit.Length; i++)
        {
            var print = new TableColorPrint { Id = i, Price = i == 4 ? 0 : 40, TimeDays = 7, PropertiesPrint = new() { Color = "0x" + Lit[i] } };
            var color = new TableColorModel(print, Stage!.Clock);
            // The last two are owned: number 5 for 1 hour 42 minutes 9 seconds, number 6 for
            // nearly 7 days. Number 4 is free.
            if (i >= 5) color.Activate(i == 5 ? 6_129 : 600_000);
            yield return color;
        }
    }
}
