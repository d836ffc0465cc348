/*
 * Empties the product model's maps of coins, cash and offers.
 */
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class ForgetProductsCommand(ProductModel products) : Command
{
    public override void Execute() => products.Reset();
}
