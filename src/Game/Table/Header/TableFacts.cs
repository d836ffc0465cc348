using Quellin.Controls;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Bet and prize in the header. A press opens the details.</summary>
public sealed class TableFacts : Control
{
    const float Arrow = 28;

    readonly Action click;

    public TableFacts(Action click)
    {
        this.click = click;
        Hint = "About this table";
    }

    /// <summary>The price of a game here, or the stage of the treasure hunt.</summary>
    public string Bet { get; private set; } = "";
    public string Prize { get; private set; } = "";

    public void Show(string bet, string prize)
    {
        Bet = bet;
        Prize = prize;
        Size = new(WidthOf(Bet) + WidthOf(Prize) + Arrow, 44);
        Redraw();
    }

    protected override void Click() => click();

    protected override void Draw(SKCanvas canvas)
    {
        var color = State == Press.Normal ? Palette.Sand : Palette.Gold;
        float x = Badges.Fact(canvas, 0, Area.MidY, Icon.Coin, Bet, color);
        x = Badges.Fact(canvas, x, Area.MidY, Icon.Trophy, Prize, color);
        Icons.Draw(canvas, Icon.Down, x + 8, Area.MidY + 1, 16, color);
        DrawFocus(canvas, Area, 12);
    }

    static float WidthOf(string fact) => 45 + Text.Width(fact, Text.Small);
}
