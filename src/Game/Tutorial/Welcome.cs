using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The hostess at her table, with a speech bubble and the login buttons. The tutorial begins and ends with her.</summary>
sealed class Welcome : Node
{
    const float PerLetter = 0.025f, Fade = 0.5f;
    const float Aside = 184, Wide = 560; // the bubble's distance from the middle, and its width

    const float TextWidth = Wide - 44;

    static readonly TextStyle TitleStyle = Text.Title with { Size = 34 };

    readonly Drawing girl = new(428, 570, (canvas, area) => Hostess.Draw(canvas, area.MidX, area.Bottom, area.Height));
    readonly Label title = new("", TitleStyle, Palette.Ink, Wide - 40, Align.Center);
    readonly Label words = new("", Text.Body with { Size = 22 }, Palette.Ink, Wide - 40, Align.Center);

    public Welcome(bool hasFacebook)
    {
        Add(new Drawing(DrawTerrace), Place.Ground);
        Add(girl, Place.Top(-330, 770) with { Pivot = new(0.5f, 0) });
        Add(new Drawing(DrawTable), Place.Ground);
        Add(Bubble, Place.Top(Aside, 404));
        Bubble.Add(title, Place.Top(56));
        Bubble.Add(words, Place.Top(126));
        Login = Add(new LoginButtons(hasFacebook, width: hasFacebook ? 232 : 300) { Alpha = 0, Touchable = false }, Place.Top(Aside, 554));
    }

    public Node Bubble { get; } = new Drawing(Wide, 344, (canvas, area) => Bubbles.Speech(canvas, area, Side.Left));

    public LoginButtons Login { get; }

    public void Say(string title, string words)
    {
        float share = Math.Min(1, TextWidth / Text.Width(title, TitleStyle)); // a long title is smaller, so that it stays in one line
        this.title.Style = TitleStyle with { Size = TitleStyle.Size * share };
        this.title.Text = title;
        this.words.Text = words;
    }

    public Timeline HideWords(float seconds) => new Timeline(this).Append(title.FadeTo(0, seconds)).Join(words.FadeTo(0, seconds));

    /// <summary>Types both texts, one letter after the other.</summary>
    public Timeline Typewriter(string title, string words)
    {
        Say(title, words);
        this.title.Alpha = this.words.Alpha = 1;
        return new Timeline(this).Append(this.title.Typewriter(PerLetter)).Append(this.words.Typewriter(PerLetter));
    }

    public Timeline Reveal()
    {
        girl.Scale = Bubble.Scale = default;
        return new Timeline(this).Append(girl.ScaleTo(1, Fade, Ease.SineIn)).Wait(0.25f).Append(Bubble.ScaleTo(1, Fade));
    }

    /// <summary>Fades a button in. It can't be pressed before it is visible.</summary>
    public static Motion FadeIn(Node node)
    {
        node.Alpha = 0;
        node.Touchable = false;
        return node.FadeTo(1, Fade).Then(() => node.Touchable = true);
    }

    static void DrawTerrace(SKCanvas canvas, SKRect window)
    {
        Scenery.Terrace(canvas, window);
        Marks.Logo(canvas, window.MidX + 150, ViewIn(window).Top + 122, 330);
    }

    static void DrawTable(SKCanvas canvas, SKRect window)
    {
        float top = ViewIn(window).Top;
        Felt.Foreground(canvas, ViewIn(window), top + 692, Felt.Colors[0]);
        Tokens.Stack(canvas, window.MidX + 300, top + 780, 74, 4);
    }

    // A very high window shows more than the view, which is in its middle.
    static SKRect ViewIn(SKRect window) => window with { Top = (window.Height - Stage.Height) / 2 };
}
