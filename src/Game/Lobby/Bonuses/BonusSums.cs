/*
 * Draws a paper strip with three bonus amounts and their total, and counts them up from zero when
 * Count is called with the bonus data. OfferVideo can then put a second button beside the
 * collecting one, and Multiply counts the total on to a higher sum. The captions and plus signs
 * are drawn on the strip itself, while the changing amounts are child nodes at the same x
 * positions, so both must be moved together.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Adds up the parts of the daily bonus: the wheel, the day and the friends. The button beside it collects the sum.</summary>
sealed class BonusSums : Node
{
    public const float Height = 143;

    const float CountTime = 1.5f; // seconds
    const float NumbersTop = 80;

    readonly IAudioManager audio;
    readonly Label day = Amount(), wheel = Amount(), friends = Amount();
    readonly Total total = new();
    readonly ButtonGlow glow = new(Palette.Leaf) { Size = new(332, 94) };
    DrawnButton? videoButton;

    public BonusSums(IAudioManager audio, Action collect)
    {
        this.audio = audio;
        Size = new(1000, Height);
        Solid = true;
        Add(day, Place.TopLeft(86, NumbersTop));
        Add(wheel, Place.TopLeft(228, NumbersTop));
        Add(friends, Place.TopLeft(372, NumbersTop));
        Add(glow, Place.TopRight(190, 71));
        Collect = Add(new Button("Collect", Kind.Go, collect) { Size = glow.Size }, Place.TopRight(190, 71));
        Add(total, Place.TopLeft(530, NumbersTop));
    }

    public Button Collect { get; }

    /// <summary>Offers a rewarded video that multiplies the total, beside the button that collects it as it is.</summary>
    public void OfferVideo(decimal factor, Action watch)
    {
        // The glow moves to the video button, and Collect becomes the smaller choice. Places count
        // to a node's middle: the video button covers 24 to 228 from the right edge, and Collect
        // begins at 240, which leaves a gap of 12.
        Collect.Kind = Kind.Secondary;
        Collect.Size = new(116, 62);
        Collect.Place = Place.TopRight(298, 71);
        string words = string.Create(CultureInfo.InvariantCulture, $"COLLECT\n{factor}X BONUS");
        videoButton = new(204, 94, (canvas, area, press) => DrawVideo(canvas, area, press, words), watch) { Name = "Video" };
        Add(videoButton, Place.TopRight(126, 71));
        glow.Size = videoButton.Size;
        glow.Place = Place.TopRight(126, 71);
    }

    /// <summary>Disables both buttons while a rewarded video is shown, and when the bonus is collected.</summary>
    public void LockButtons(bool isLocked)
    {
        Collect.Usable = !isLocked;
        // There is no video button until OfferVideo has been called; the assignment is skipped
        // then.
        videoButton?.Usable = !isLocked;
        if (isLocked) glow.Stop();
        else glow.Glow();
    }

    /// <summary>Counts up to the multiplied total after the rewarded video.</summary>
    public void Multiply(long from, long to)
    {
        // Only the total changes here; the three parts keep their amounts. The count starts at the
        // given number, so it has to be the total on display, or the text jumps.
        audio.PlaySfx("Daily bonus value update");
        Count(from, to, CountTime, chips => total.Text = Format(chips));
        Swell(new(this));
    }

    public void Count(DailyBonusData data)
    {
        glow.Glow();
        audio.PlaySfx("Daily bonus value update");
        Count(0, data.day_bonus, CountTime, chips => day.Text = Format(chips));
        Count(0, data.spin_bonus, CountTime, chips => wheel.Text = Format(chips));
        Count(0, data.friend_bonus, CountTime, chips => friends.Text = Format(chips));
        // The total comes from the data and isn't added up from the parts. All four counts take
        // the same time, so they end together, just when Swell begins.
        Count(0, data.total_amount, CountTime, chips => total.Text = Format(chips));
        Swell(new(this));
    }

    /// <summary>
    /// Times are seconds from the start of the count. The total grows from 1.5, when the count
    /// ends, to double size at 2, where the sound plays, and bounces back from 2.1 to 2.4.
    /// </summary>
    void Swell(Timeline show) => show
        .Insert(CountTime, total.ScaleTo(2, 0.5f, Ease.QuadIn))
        .CallAt(2, () => audio.PlaySfx("Daily bonus total value scale"))
        .Insert(2.1f, total.ScaleTo(1, 0.3f, Ease.BounceOut));

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Paper(canvas, new(0, 0, Size.X, Size.Y), 28);
        Text.Draw(canvas, "Day bonus", 86, 40, Text.Small, Palette.Clay, Align.Center);
        Icons.Draw(canvas, Icon.Plus, 156, NumbersTop, 18, Palette.Clay);
        Text.Draw(canvas, "Wheel bonus", 228, 40, Text.Small, Palette.Clay, Align.Center);
        Icons.Draw(canvas, Icon.Plus, 300, NumbersTop, 18, Palette.Clay);
        Text.Draw(canvas, "Friends bonus", 372, 40, Text.Small, Palette.Clay, Align.Center);
        Text.Draw(canvas, "Total", 530, 36, Text.Label, Palette.Bronze, Align.Center);
    }

    static void DrawVideo(SKCanvas canvas, SKRect area, Press press, string words)
    {
        var ink = Buttons.Key(canvas, area, 16, Kind.Go, press);
        // Icon and words are placed by the face, which depends on the press, and not by the fixed
        // area.
        var face = Buttons.Face(area, press);
        Icons.Draw(canvas, Icon.Video, face.Left + 32, face.MidY, 34, ink);
        Prose.Lines(canvas, words, face.MidX + 24, face.MidY, Text.Label with { Size = 20 }, ink);
    }

    static Label Amount() => new("0", Text.Title);

    /// <summary>
    /// Amounts below a million keep all their digits: 1500 gives 1,500, but 1500000 gives 1.5 M.
    /// </summary>
    static string Format(long chips) => TextUtil.GetFormattedChipString(chips);

    sealed class Total : Node
    {
        public Total() => Size = new(180, 50);

        public string Text { get; set { if (Set(ref field, value)) Redraw(); } } = "0";

        /// <summary>
        /// Look.Text is written out because the Text property hides the class of that name in here.
        /// </summary>
        protected override void Draw(SKCanvas canvas) =>
            Amounts.Draw(canvas, Token.Chip, Text, Size.X / 2, Size.Y / 2, Look.Text.Display with { Size = 36 }, Palette.Ink);
    }
}
