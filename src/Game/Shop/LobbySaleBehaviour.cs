using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Marks what is on sale: the chips or the cash beside the player's badge, or the whole shop.</summary>
public sealed class LobbySaleBehaviour(ProductModel products, QueryInventoryResultSignal pricesChanged)
{
    readonly SaleTag coins = new(), cash = new(), all = new();

    public void AddTo(FancyLobbyView lobby, Button shop)
    {
        lobby.Profile.Add(coins, Place.TopLeft(334, 80));
        lobby.Profile.Add(cash, Place.TopLeft(505, 80));
        shop.Add(all, Place.TopRight(22, 2));
        lobby.Listen(pricesChanged, Refresh);
        Refresh();
    }

    void Refresh()
    {
        bool hasCoins = products.HasCoinsSale(), hasCash = products.HasCashSale();
        coins.Active = hasCoins && !hasCash;
        cash.Active = hasCash && !hasCoins;
        all.Active = hasCoins && hasCash;
    }

    sealed class SaleTag : Node
    {
        const float Rest = 5.1f, Swing = 0.7f; // seconds

        public SaleTag()
        {
            Size = new(60, 24);
            Touchable = false;
        }

        protected override void OnEnable() => Run(SwingNowAndThen());

        protected override void Draw(SKCanvas canvas) => Badges.Tag(canvas, Size.X / 2, Size.Y / 2, "SALE", Palette.Loss, SKColors.White);

        IEnumerator<Wait> SwingNowAndThen()
        {
            while (true)
            {
                yield return Wait.For(Rest);
                yield return Wait.For(Shake(0, 8, Swing));
            }
        }
    }
}
