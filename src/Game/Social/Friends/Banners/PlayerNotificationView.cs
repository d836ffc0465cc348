using System.Text.RegularExpressions;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The base class of notifications about another player: his picture, a message and a line of facts.</summary>
public abstract partial class PlayerNotificationView : NotificationView
{
    const float Left = 110, FactsDown = 19;
    const int FactsWithText = 2; // if there isn't enough room, the others are shown as icons only
    const int LongestName = 12;

    // The first character decides the direction of the whole line.
    const string LeftToRight = "\u200E";

    readonly Label message;
    readonly float room;
    (Icon Sign, string Text)[] facts = [];
    string chips = "";

    /// <param name="buttons">The width of the buttons on the right.</param>
    protected PlayerNotificationView(INotificationService notifications, float buttons) : base(notifications)
    {
        room = Size.X - Left - buttons;
        Add(Face, Place.Left(54));
        message = Add(new Label("", Text.Heading, Palette.Paper, room) { MaxLines = 1 }, Place.Left(Left + room / 2, 17));
    }

    protected ProfilePicture Face { get; } = new(76);

    /// <param name="name">The other player's name, of any length.</param>
    /// <param name="news">The message that follows the name.</param>
    protected void Show(string name, string news, long chips, params (Icon Sign, string Text)[] facts)
    {
        string sentence = $"{TextUtil.Truncate(name, LongestName)} {news}";
        message.Text = BeginsRightToLeft().IsMatch(sentence) ? LeftToRight + sentence : sentence;
        this.chips = TextUtil.GetFormattedChipString(chips, showBillions: false);
        this.facts = facts;
        Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        var area = new SKRect(0, 0, Size.X, Size.Y);
        Surfaces.Solid(canvas, area);
        float y = area.MidY + FactsDown;
        Amounts.Draw(canvas, Token.Chip, chips, Left, y, Text.Small, Palette.Paper, Align.Left);
        float x = Left + Amounts.Width(chips, Text.Small) + 20;
        bool hasRoom = x + facts.Sum(fact => Badges.FactWidth(fact.Text)) <= Left + room + Badges.FactGap;
        for (int i = 0; i < facts.Length; i++)
        {
            bool hasText = hasRoom || i < FactsWithText;
            x = Badges.Fact(canvas, x, y, facts[i].Sign, hasText ? facts[i].Text : "", Palette.Sand);
        }
    }

    [GeneratedRegex(@"^[\p{IsHebrew}\p{IsArabic}]")]
    private static partial Regex BeginsRightToLeft();
}
