/*
 * Places drawings at fixed positions on the desk, so that one look shows how seats, rows, cards,
 * banners and bubbles cope with right-to-left scripts, stacked accents, emoji, overlong names and
 * text without spaces. The constructor only registers callbacks through Put; they draw later,
 * whenever the desk is painted, so whatever they capture must still be right by then.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>Names and messages in various scripts, wherever the kit draws them.</summary>
sealed class NamePage : ControlPage
{
    /// <summary>
    /// The loops use fixed indices from 0 to 7, so at least eight names must remain.
    /// </summary>
    static readonly string[] Names = ["ليلى", "דניאל כ.", "Ngọc Á.", "สมชาย ใจดี", "美咲", "Γιώργος", "Ева 🦊", "Wolfeschlegelsteinhausen", "अनिता"];

    static readonly string[] Messages =
    [
        "مرحبا! هل أنت مستعد للعب جولة أخرى الليلة؟ نحتاج إلى لاعب رابع.",
        "今晚再来一局吗？我们只差一个人，大家都在等你，快点来吧！今晚再来一局吗？",
        "Yeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeees",
    ];

    public NamePage() : base("Names")
    {
        for (int i = 0; i < 8; i++)
        {
            var seat = new Seat((Avatar)i, Names[i], "1.5 M", Palette.Players[i % 4], i);
            // Put gets a size of 0 x 0 because the seat is drawn around its own origin. Seat 5 is
            // in column 1 of row 1, at 80 + 160 = 240 and 90 + 150 = 240.
            Put(80 + i % 4 * 160, 90 + i / 4 * 150, 0, 0, (canvas, area) => Seats.Draw(canvas, 0, 0, seat));
        }
        Put(20, 330, 620, 330, (canvas, area) =>
        {
            Surfaces.Paper(canvas, area);
            for (int i = 0; i < 4; i++) Rows.Player(canvas, Brush.Box(12, 10 + i * 78, 596, 78), i, (Avatar)(i + 10), Names[i * 2], "Level: 24", own: i == 1);
        });
        Put(20, 680, 620, 100, (canvas, area) => MessageRows.Row(canvas, area, Avatar.Owl, "لعبة رائعة، شكرا لك!", "Yesterday"));

        Chair[] chairs = [new(Avatar.Nora, Names[0]), new(Avatar.Milo, Names[2]), new(Avatar.Ines, Names[4]), new(Avatar.Otto, Names[6])];
        Put(670, 20, TableCards.Width, TableCards.Height, (canvas, area) => TableCards.Draw(canvas, area, "2,500", "150/250", [Icon.Fast], chairs));
        Put(670, 290, 434, 76, (canvas, area) => Banners.Draw(canvas, area, Avatar.Panda, $"美咲 invited you.\n{Text.Isolate("דניאל כ.")} is there too."));
        Put(670, 380, 434, 400, (canvas, area) =>
        {
            MessageRows.Ground(canvas, area);
            // Starts anew inside the callback, as otherwise each repaint would begin below the
            // last one.
            float y = 4;
            foreach (string text in Messages)
            {
                float height = MessageRows.Height(text, area.Width);
                // The message that starts between 100 and 200 is shown as the player's own. If the
                // first is 120 high, the second starts at 124 and is chosen.
                MessageRows.Line(canvas, Brush.Box(0, y, area.Width, height), Avatar.Cat, text, "Just now", own: y > 100 && y < 200);
                y += height;
            }
        });

        string[] said = ["Haha", "שיחקת מצוין!", "That was my very last trump, and you knew it!", "ขอบคุณมาก 🎉"];
        for (int i = 0; i < said.Length; i++)
        {
            // Copied for each turn, since the callbacks share i, which is 4 and out of range when
            // they draw.
            string message = said[i];
            Put(1140, 20 + i * 180, 260, 160, (canvas, area) => Bubbles.Say(canvas, 0, area.MidY, Side.Left, message));
        }
    }

    void Put(float x, float y, float width, float height, Action<SKCanvas, SKRect> draw) =>
        Desk.Add(new Drawing(width, height, draw), Place.TopLeft(x, y).ByEdge);
}
