using System.Numerics;
using Quellin.Controls;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>A button that buys something for cash. It is green if the item is free.</summary>
static class PriceButton
{
    public static Button For(int price, Action buy, Vector2 size) => price == 0
        ? new Button("FREE", Kind.Go, buy) { Size = size }
        : new Button(Token.Cash, $"{price}", click: buy) { Size = size };
}
