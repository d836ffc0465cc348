using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Drops onto the card of the winners.</summary>
sealed class WinnersCup() : Drawing(130, 130, (canvas, area) => Tokens.Draw(canvas, Token.Trophy, area.MidX, area.MidY, 130))
{
    const float Top = 32, Height = 100;

    /// <param name="x">From the middle of the results.</param>
    public static Place Above(float x) => Place.Top(x, -Top - Height);

    protected override void OnEnable() => MoveYTo(Top, 1, Ease.BounceOut);
}
