using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;
using Animation = Quellin.Game.LobbyShopButton.Animation;

namespace Quellin.Game;

/// <summary>
/// Draws attention to the shop, and marks what is on sale: the chips or the cash beside the player's badge, or the whole shop.
/// </summary>
public sealed class LobbySaleBehaviour(ProductModel products)
{
    const float Pause = 0.51f; // seconds

    LobbyShopButton shop = null!;
    SaleTag coinsTag = null!, cashTag = null!, shopTag = null!;

    public void Initialize(FancyLobbyView lobby, LobbyShopButton shop)
    {
        this.shop = shop;
        coinsTag = AddBelowPlus(lobby.Profile, 402);
        cashTag = AddBelowPlus(lobby.Profile, 550);
        shopTag = shop.Add(new SaleTag { Active = products.HasCoinsSale() && products.HasCashSale() }, Place.TopRight(22, 2));
    }

    /// <summary>Called after everything that is shown when the player enters the lobby.</summary>
    public void Refresh()
    {
        bool hasCoinsSale = products.HasCoinsSale(), hasCashSale = products.HasCashSale();
        shopTag.Active = hasCoinsSale && hasCashSale;
        if (shopTag.Active) shop.After(Pause, () => shop.Play(Animation.CartMask));
        else if (hasCashSale) shop.After(Pause, () => ShowSale(cashTag));
        else if (hasCoinsSale) ShowSale(coinsTag);
        else shop.After(Pause, () => shop.Play(Animation.Cart));
    }

    // Gains and losses move through the space below the amount, and large ones in front of the tag.
    static SaleTag AddBelowPlus(UserProfile profile, float x)
    {
        var tag = profile.Add(new SaleTag { Active = false }, Place.TopLeft(x, 82));
        tag.ToBack();
        return tag;
    }

    void ShowSale(SaleTag tag)
    {
        const float beforeTag = 2.1f, beforeCoin = 5.7f, beforeCash = 7.8f;
        shop.Play(Animation.Cart);
        shop.After(beforeTag, tag.Appear);
        shop.After(beforeCoin, () => shop.Play(Animation.Coin));
        shop.After(beforeCoin + beforeCash, () => shop.Play(Animation.Cash));
    }

    sealed class SaleTag : Node
    {
        const float Growing = 0.4f, BeforeSwings = 3, Rest = 5.1f, Swing = 0.7f; // seconds

        public SaleTag()
        {
            Size = new(60, 24);
            Touchable = false;
        }

        public void Appear()
        {
            if (Active) return;
            Active = true;
            Scale = new(0.1f);
            ScaleTo(1, Growing, Ease.BackOut);
        }

        protected override void OnEnable() => Run(SwingNowAndThen());

        protected override void Draw(SKCanvas canvas) => Badges.Tag(canvas, Size.X / 2, Size.Y / 2, "SALE", Palette.Loss, SKColors.White);

        IEnumerator<Wait> SwingNowAndThen()
        {
            yield return Wait.For(BeforeSwings);
            while (true)
            {
                yield return Wait.For(Rest);
                yield return Wait.For(Shake(0, 8, Swing));
            }
        }
    }
}
