using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>What the wheel, the day and the friends have brought, counted together beside the button that collects it.</summary>
sealed class BonusSums : Node
{
    public const float Height = 143;

    const float CountTime = 1.5f; // seconds
    const float Numbers = 80;     // from the top

    readonly IAudioManager audio;
    readonly Label day = Amount(), wheel = Amount(), friends = Amount();
    readonly Total total = new();

    public BonusSums(IAudioManager audio, Action collect)
    {
        this.audio = audio;
        Size = new(1000, Height);
        Solid = true;
        Add(day, Place.TopLeft(86, Numbers));
        Add(wheel, Place.TopLeft(228, Numbers));
        Add(friends, Place.TopLeft(372, Numbers));
        Collect = Add(new Button("Collect", Kind.Go, collect) { Size = new(332, 94) }, Place.TopRight(190, 71));
        Add(total, Place.TopLeft(530, Numbers));
    }

    public Button Collect { get; }

    public void Count(DailyBonusData data)
    {
        audio.PlaySfx("Daily bonus value update");
        Count(0, data.day_bonus, CountTime, chips => day.Text = Format(chips));
        Count(0, data.spin_bonus, CountTime, chips => wheel.Text = Format(chips));
        Count(0, data.friend_bonus, CountTime, chips => friends.Text = Format(chips));
        Count(0, data.total_amount, CountTime, chips => total.Text = Format(chips));
        new Timeline(this)
            .Insert(CountTime, total.ScaleTo(2, 0.5f, Ease.QuadIn))
            .CallAt(2, () => audio.PlaySfx("Daily bonus total value scale"))
            .Insert(2.1f, total.ScaleTo(1, 0.3f, Ease.BounceOut));
    }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Paper(canvas, new(0, 0, Size.X, Size.Y), 28);
        Text.Draw(canvas, "Day bonus", 86, 40, Text.Small, Palette.Clay, Align.Center);
        Icons.Draw(canvas, Icon.Plus, 156, Numbers, 18, Palette.Clay);
        Text.Draw(canvas, "Wheel bonus", 228, 40, Text.Small, Palette.Clay, Align.Center);
        Icons.Draw(canvas, Icon.Plus, 300, Numbers, 18, Palette.Clay);
        Text.Draw(canvas, "Friends bonus", 372, 40, Text.Small, Palette.Clay, Align.Center);
        Text.Draw(canvas, "Total", 530, 36, Text.Label, Palette.Bronze, Align.Center);
    }

    static Label Amount() => new("0", Text.Title);

    static string Format(long chips) => TextUtil.GetFormattedChipString(chips);

    sealed class Total : Node
    {
        public Total() => Size = new(180, 50);

        public string Text { get; set { if (Set(ref field, value)) Redraw(); } } = "0";

        protected override void Draw(SKCanvas canvas) =>
            Amounts.Draw(canvas, Token.Chip, Text, Size.X / 2, Size.Y / 2, Look.Text.Display with { Size = 36 }, Palette.Ink);
    }
}
