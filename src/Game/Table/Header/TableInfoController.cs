/*
 * Fills a small panel with a table's mode, point limits, bet, prize and special features. Setup
 * writes all of it from the server's answer on joining; for the treasure hunt, ShowStage then
 * overwrites the bet's row and the prize. The features are painted from the array in shown, which
 * is why Setup asks for a redraw after changing it.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows the bet, the prize and the rules of a table.</summary>
public sealed class TableInfoController : HeaderPanel
{
    const string None = "-";

    readonly Label gameType = new("", Text.Heading, Palette.Paper);
    readonly Label points = Value(), bet = Value(), prize = Value();
    readonly Label betName;
    readonly Drawing features;
    (Icon Sign, string Name)[] shown = [];

    public TableInfoController() : base(264, 216)
    {
        Body.Add(gameType, Place.Top(30));
        AddRow(0, Icon.Star, "Points", points);
        betName = AddRow(1, Icon.Coin, "Bet", bet);
        AddRow(2, Icon.Trophy, "Prize", prize);
        features = Body.Add(new Drawing(264, 54, DrawFeatures), Place.Bottom(0).ByEdge);
    }

    public void Setup(JoinTableResponse response, GameModel gameModel)
    {
        // An unknown mode gives null, and the earlier title stays.
        gameType.Text = NameOf(gameModel) ?? gameType.Text;
        // A lower limit of 0 is left out: 0 and 500 show "500", while -200 and 500 show "-200 /
        // 500".
        points.Text = response.minGameLimit == 0 ? $"{response.maxGameLimit}" : $"{response.minGameLimit} / {response.maxGameLimit}";
        // Puts the caption back, because ShowStage may have changed it for an earlier game.
        betName.Text = "Bet";
        bet.Text = Chips(response.betAmount);
        prize.Text = Chips(response.winnerPrize);
        (bool On, Icon Sign, string Name)[] all =
        [
            (response.isPrivate, Icon.Lock, "Private"),
            (response.isMute, Icon.Mute, "Muted"),
            (response.isFastPlay, Icon.Fast, "Fast play")
        ];
        // Keeps the order above: a private, fast table shows the lock first and then fast play.
        shown = [.. all.Where(feature => feature.On).Select(feature => (feature.Sign, feature.Name))];
        features.Redraw();
        // Without features the panel is 48 shorter, so no empty strip is left at the bottom.
        Body.Size = new(Body.Size.X, shown.Length > 0 ? 216 : 168);
    }

    /// <summary>For games of the treasure hunt; call it after <see cref="Setup"/>.</summary>
    public void ShowStage(string stage, string grandPrize)
    {
        betName.Text = "Stage";
        bet.Text = stage;
        prize.Text = grandPrize;
    }

    static Label Value() => new("", Text.Label, Palette.Paper);

    /// <summary>
    /// Zero becomes a dash. Thousands are asked for only from 1000 up, so 999 and 1000 are
    /// formatted differently. The header uses it too, so both show amounts alike.
    /// </summary>
    internal static string Chips(long amount) =>
        amount == 0 ? None : TextUtil.GetFormattedChipString(amount, showThousands: amount >= 1000, useWhiteSpace: false);

    static string? NameOf(GameModel table) => table.GetRoomType() switch
    {
        RoomType.TreasureHunt => "Treasure Hunt",
        RoomType.Practice => "Practice",
        RoomType.Classic => "Classic",
        RoomType.Vip => "VIP",
        RoomType.Solo => "Solo",
        RoomType.Tamble => table.isSolo ? "Tamble Solo" : "Tamble",
        _ => null // a rule that only a newer server knows
    };

    /// <summary>
    /// Rows are 32 apart, at 68, 100 and 132. Returns the caption, not the value, so that the
    /// caller can rename the row later.
    /// </summary>
    Label AddRow(int row, Icon sign, string name, Label value)
    {
        float y = 68 + row * 32;
        Body.Add(new Drawing(20, 20, (canvas, area) => Icons.Draw(canvas, sign, area.MidX, area.MidY, 20, Palette.Gold)),
            Place.TopLeft(32, y));
        Body.Add(value, Place.TopRight(24, y) with { Pivot = new(1, 0.5f) });
        return Body.Add(new Label(name, Text.Body, Palette.Mist), Place.TopLeft(54, y) with { Pivot = new(0, 0.5f) });
    }

    void DrawFeatures(SKCanvas canvas, SKRect area)
    {
        // Leaves out the dividing line as well when there is nothing below it.
        if (shown.Length == 0) return;
        canvas.DrawLine(20, 0, area.Right - 20, 0, Brush.Line(Palette.Slate, 1.5f));
        float x = 26;
        // Each badge returns where the next one starts, so the row closes up whatever the names'
        // lengths.
        foreach (var (sign, name) in shown) x = Badges.Fact(canvas, x, 26, sign, name, Palette.Glow);
    }
}
