/*
 * Draws a badge with the service's count of new sets, and repaints it when the catalogue changes
 * or a set is clicked; the footer dispatches that click itself after marking the emoji as shown.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows the number of new emoji sets.</summary>
public sealed class EmojiNotifications : Node
{
    readonly IEmojiService emojis;

    public EmojiNotifications(IEmojiService emojis, CashItemsChangedSignal catalogueChanged, EmojiSetClickedSignal seen)
    {
        this.emojis = emojis;
        this.Listen(catalogueChanged, Redraw);
        this.Listen(seen, _ => Redraw());
    }

    protected override void Draw(SKCanvas canvas)
    {
        if (emojis.NewCount > 0) Badges.Count(canvas, 0, 0, $"{emojis.NewCount}");
    }
}
