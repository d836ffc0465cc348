/*
 * Shows a page of packages as a grid of cards and reports its clicks as events. When the page is
 * enabled it raises Shown, and the mediator answers by calling Show with the packages for its
 * type. The price signal and the ad event lead to the same call. LayOut rebuilds all cards from
 * the two stored fields, so a resize needs no new data.
 */
using Quellin.Engine;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The store's packages of chips or of cash, in two rows. A video that brings chips stands before them.</summary>
public sealed class ShopCurrencyController(ShopCurrencyController.PanelType type) : Node
{
    public enum PanelType { Coin, Cash }

    /// <summary>
    /// Places has to stay Columns times 2, because LayOut divides the height into two rows.
    /// </summary>
    const int Columns = 3, Places = 6;
    const float Gap = 16, RowGap = 22;

    IReadOnlyList<ProxyProduct> packages = [];
    int? videoReward;

    public PanelType Type => type;

    public event Action? Shown;
    public event Action<string>? BuyClicked;
    public event Action? WatchClicked;

    /// <param name="videoReward">None if there is no video.</param>
    public void Show(IReadOnlyList<ProxyProduct> packages, int? videoReward)
    {
        this.packages = packages;
        this.videoReward = videoReward;
        LayOut();
    }

    protected override void OnEnable() => Shown?.Invoke();
    protected override void OnResize() => LayOut();

    void LayOut()
    {
        Clear();
        // A page of 992 by 422 gives cards of (992 - 32) / 3 = 320 by (422 - 22) / 2 = 200.
        var size = new SKSize((Size.X - (Columns - 1) * Gap) / Columns, (Size.Y - RowGap) / 2);
        // The level is counted before the video is put in front, so the smallest package keeps
        // level 0.
        var items = packages.Select((package, i) => (Node)new BuyCoinsItem(package, i, size, id => BuyClicked?.Invoke(id)));
        if (videoReward is { } reward) items = items.Prepend(new ShopVideoItem(reward, size, () => WatchClicked?.Invoke()));
        // With a video there is room for five packages, and larger ones are left out.
        foreach (var (i, item) in items.Take(Places).Index())
        {
            var (row, column) = Math.DivRem(i, Columns);
            Add(item, Place.TopLeft(column * (size.Width + Gap), row * (size.Height + RowGap)).ByEdge);
        }
    }
}

/// <summary>Starts the purchases, and tells the store why the shop was opened.</summary>
public sealed class ShopCurrencyMediator(ShopCurrencyController view, ProductModel products, UserModel userModel, ShopOrigin origin,
    StartPurchaseProductSignal startPurchase, QueryInventoryResultSignal pricesChanged, AdsTools tools) : Mediator
{
    readonly EngineAds ads = new(PlacementId.BuyCoins, view, tools);

    protected override void OnRegister()
    {
        view.Shown += ShowPackages;
        // The origin is read at the click, so the payload carries the reason that was stored last.
        view.BuyClicked += productId => startPurchase.Dispatch(new(userModel.user, productId, origin.Data));
        view.WatchClicked += () => ads.Show();
        ads.AdViewEvent += ShowPackages;
        Listen(pricesChanged, ShowPackages);
    }

    void ShowPackages()
    {
        if (view.Type == ShopCurrencyController.PanelType.Cash) view.Show(products.SortedCashProducts, videoReward: null);
        else view.Show(products.SortedCoinProducts, ads.HasPlacement() ? ads.GetData()!.NextReward : null);
    }
}
