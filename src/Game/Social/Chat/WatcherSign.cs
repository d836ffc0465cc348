/*
 * Draws an eye and the number of spectators at the table. The number is read anew from the game
 * model on start and at each join, leave or table signal, not counted up and down, so a wrong
 * number lasts only until the next signal.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The number of spectators. It is hidden if there are none.</summary>
public sealed class WatcherSign : Node, ITableAddOn
{
    public const float Right = 92, MiddleY = 114;

    readonly GameModel game;
    int count;

    public WatcherSign(GameModel game, UserJoinedTableSignal joined, LeaveTableNotifySignal left, JoinTableSignal table)
    {
        this.game = game;
        Size = new(72, 34);
        this.Listen(joined, _ => Count());
        this.Listen(left, _ => Count());
        this.Listen(table, _ => Count());
    }

    bool ITableAddOn.InPractice => false;

    /// <summary>
    /// The x lies half a width left of Right, 92 - 72 / 2 = 56, and so follows a change of Size.
    /// </summary>
    void ITableAddOn.AddTo(TableScreen table) => table.AboveCards.Add(this, Place.TopLeft(Right - Size.X / 2, MiddleY));

    protected override void OnStart() => Count();

    protected override void Draw(SKCanvas canvas)
    {
        if (count == 0) return;
        var plate = new SKRect(0, 0, Size.X, Size.Y);
        Surfaces.Glass(canvas, plate, 17);
        Icons.Draw(canvas, Icon.Eye, plate.Left + 22, plate.MidY, 22, Palette.Glow);
        Text.Draw(canvas, $"{count}", plate.Right - 22, plate.MidY, Text.Label, Palette.Paper, Align.Center);
    }

    void Count()
    {
        // A missing list counts as zero, and Draw then paints nothing.
        count = game.spectators?.Count ?? 0;
        Redraw();
    }
}
