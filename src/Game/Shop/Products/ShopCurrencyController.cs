using Quellin.Engine;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The store's packages of chips or of cash, in two rows.</summary>
public sealed class ShopCurrencyController(ShopCurrencyController.PanelType type) : Node
{
    public enum PanelType { Coin, Cash }

    const int Columns = 3, Places = 6;
    const float Gap = 16, RowGap = 22;

    IReadOnlyList<ProxyProduct> packages = [];

    public PanelType Type => type;

    public event Action? Shown;
    public event Action<string>? BuyClicked;

    public void Show(IReadOnlyList<ProxyProduct> packages)
    {
        this.packages = packages;
        LayOut();
    }

    protected override void OnEnable() => Shown?.Invoke();
    protected override void OnResize() => LayOut();

    void LayOut()
    {
        Clear();
        var size = new SKSize((Size.X - (Columns - 1) * Gap) / Columns, (Size.Y - RowGap) / 2);
        for (int i = 0; i < Math.Min(packages.Count, Places); i++)
        {
            var (row, column) = Math.DivRem(i, Columns);
            var item = new BuyCoinsItem(packages[i], i, size, id => BuyClicked?.Invoke(id));
            Add(item, Place.TopLeft(column * (size.Width + Gap), row * (size.Height + RowGap)).ByEdge);
        }
    }
}

/// <summary>Remembers from where the player has come, for the report of a purchase.</summary>
public sealed class ShopCurrencyMediator(ShopCurrencyController view, ProductModel products, UserModel userModel, ShopOrigin origin,
    StartPurchaseProductSignal startPurchase, QueryInventoryResultSignal pricesChanged) : Mediator
{
    protected override void OnRegister()
    {
        view.Shown += ShowPackages;
        view.BuyClicked += productId => startPurchase.Dispatch(new(userModel.user, productId, origin.Data));
        Listen(pricesChanged, ShowPackages);
    }

    void ShowPackages() => view.Show(view.Type == ShopCurrencyController.PanelType.Coin ? products.SortedCoinProducts : products.SortedCashProducts);
}
