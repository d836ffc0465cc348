namespace Quellin.Game;

/// <summary>Why the shop was opened last. Reports of purchases contain this.</summary>
public sealed class ShopOrigin
{
    public ShopOrigin(OpenShopSignal openShop) => openShop.Add((_, _, data) => Data = data);

    public PurchaseEventData Data { get; set; }
}
