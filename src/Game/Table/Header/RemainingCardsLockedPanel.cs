using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Offers the view of the remaining cards for some days.</summary>
public sealed class RemainingCardsLockedPanel(Action buy) : Node
{
    /// <param name="isBeingBought">True while the server hasn't answered the purchase.</param>
    public void Init(RemainingCardsModel model, bool isFree, bool isBeingBought)
    {
        Clear();
        string days = TextUtil.GetFormattedDays(model.Days).ToUpperInvariant();
        var title = Add(new Label($"SEE THE CARDS FOR {days}", Text.Label with { Size = 20 }, Palette.Paper), Place.Top(14, 31));
        var locked = new Controls.Drawing(26, 26, (canvas, area) => Icons.Draw(canvas, Icon.Lock, area.MidX, area.MidY, 26, Palette.Glow));
        Add(locked, Place.Top(-title.Size.X / 2 - 10, 30));
        var button = Add(PriceButton.For(isFree ? 0 : model.Price, buy, new(180, 54)), Place.Top(89));
        button.Usable = !isBeingBought;
    }
}
