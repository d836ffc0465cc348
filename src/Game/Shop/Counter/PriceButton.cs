using System.Numerics;
using Quellin.Controls;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The button that buys something for cash. What costs nothing is green.</summary>
static class PriceButton
{
    public static Button For(int price, Action buy, Vector2 size) => price == 0
        ? new Button("FREE", Kind.Go, buy) { Size = size }
        : new Button(Token.Cash, $"{price}", click: buy) { Size = size };
}
