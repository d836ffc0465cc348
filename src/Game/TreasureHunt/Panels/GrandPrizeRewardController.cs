/*
 * Presents the grand prize as a sequence that the player moves on by pressing a button. Show sorts
 * the parts into rewards and runs Open, which brings in the chest and hands over to Present for
 * the first reward. Present ends by offering the button; Collect then runs GoOn, which empties the
 * stand, raises the index and either presents the next reward or finishes. The list of rewards and
 * the index are the state that these steps share. OnCreate must have run before, since it makes
 * the button.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Hands out the grand prize, one reward after the other, under fireworks.</summary>
public sealed class GrandPrizeRewardController(ITableColorService colors) : Node
{
    const float Opening = 1, RewardTime = 0.5f, CountTime = 2.5f, AfterShow = 0.6f, BreathTime = 0.5f, HideTime = 0.4f;
    /// <summary>
    /// Arc is the whole angle in degrees over which several pictures are spread.
    /// </summary>
    const float Radius = 300, Arc = 96;

    readonly Mask mask = new() { Active = true };
    readonly BackgroundFlashEffect rays = new(560);
    readonly TreasureHuntFireworks fireworks = new();
    readonly Drawing chest = new(210, 210, (canvas, area) => Tokens.Draw(canvas, Token.OpenChest, area.MidX, area.MidY, area.Width));
    readonly Node stand = new();
    Button? collect;
    /// <summary>
    /// Kept because it repeats without end, until Collect kills it.
    /// </summary>
    Motion? breath;
    /// <summary>
    /// Each array is one reward: its parts appear together and are collected with one press.
    /// </summary>
    List<PrizePart[]> rewards = [];
    int index;

    /// <summary>The last reward has been collected.</summary>
    public event Action? Collected;

    protected override void OnCreate()
    {
        Place = Place.All();
        Add(mask, Place.Ground);
        Add(fireworks, Place.All());
        Add(rays, Place.Top(390));
        Add(chest, Place.Top(520));
        Add(stand, Place.All());
        collect = Add(new Button("COLLECT", Kind.Go, Collect) { Size = new(300, 80), Usable = false, Alpha = 0 }, Place.Top(734));
        mask.Alpha = 0;
    }

    /// <summary>
    /// Grouping keeps the order in which the types first appear. Coins, two emoji sets and one
    /// colour thus give three rewards, with one, two and one parts.
    /// </summary>
    public void Show(TreasureHuntModel.Reward prize)
    {
        var parts = PrizePart.Of(prize, colors, severalTables: true);
        // All emoji sets are one reward, and so are all colours.
        rewards = [.. parts.GroupBy(part => part.IsEmoji ? RewardType.EmojiClassic1 : part.Type).Select(reward => reward.ToArray())];
        index = 0;
        Active = true;
        Run(Open());
    }

    IEnumerator<Wait> Open()
    {
        // The place from the layout is the goal, so it is read before the chest is moved 240 away
        // from it.
        var home = chest.Position;
        chest.Position = home with { Y = home.Y + 240 };
        chest.Alpha = rays.Alpha = 0;
        chest.FadeTo(1, Opening);
        rays.FadeTo(1, Opening);
        mask.FadeTo(Surfaces.Deep, Opening);
        yield return Wait.For(chest.MoveTo(home, Opening, Ease.BounceOut));
        yield return Run(Present());
    }

    IEnumerator<Wait> Present()
    {
        // A prize with no parts still ends in Collected, so a caller that waits for the event
        // isn't left hanging.
        if (index >= rewards.Count) // nothing that could be shown
        {
            Finish();
            yield break;
        }
        var parts = rewards[index];
        fireworks.Play();
        yield return Wait.For(ShowPictures(parts));
        // The amount or the days come from the last part, the name from all parts of the reward.
        var tag = stand.Add(new PriceTag(parts[^1], NameOf(parts)), Place.Top(628));
        yield return Wait.For(tag.Unfold(CountTime));
        // The extra pulse is for a prize that consists of coins alone.
        if (rewards.Count == 1 && parts[0].Type == RewardType.Coins) yield return Wait.For(tag.Pulse());
        yield return Wait.For(AfterShow);
        collect!.Usable = true;
        yield return Wait.For(collect.FadeTo(1, RewardTime));
        breath = collect.ScaleTo(1.1f, BreathTime, Ease.SineInOut).Repeat(Loop.BackAndForth).Pace(30);
    }

    /// <summary>One picture floats in the middle, several stand in an arc.</summary>
    Timeline ShowPictures(PrizePart[] parts)
    {
        // Picture i starts at i * 0.25, so three pictures start at 0, 0.25 and 0.5, and the last
        // one arrives at 1.
        var motions = new Timeline(this);
        for (int i = 0; i < parts.Length; i++)
        {
            var part = parts[i];
            float size = parts.Length > 1 ? 130 : 270;
            var picture = new Drawing(size, size, (canvas, area) => part.Draw(canvas, area.MidX, area.MidY, size));
            stand.Add(picture, parts.Length > 1 ? InArc(i, parts.Length) : Place.Top(290));
            // Where the layout has put the picture. It is remembered before the picture is moved
            // to the chest, from which it then flies back.
            var place = picture.Position;
            picture.Position = picture.PositionBelow(chest.Middle);
            picture.Scale = new(0.2f);
            picture.Alpha = 0;
            float at = i * 0.25f;
            motions.Insert(at, picture.MoveTo(place, RewardTime, Ease.BackOut)).Insert(at, picture.ScaleTo(1, RewardTime))
                .Insert(at, picture.FadeTo(1, RewardTime));
            // The endless floating is started by a call and isn't a step of the timeline, which
            // can therefore end and let Present go on.
            motions.CallAt(at + RewardTime, () => picture.MoveYTo(place.Y + 10, 1, Ease.SineInOut).Repeat(Loop.BackAndForth).Pace(20));
        }
        return motions;
    }

    /// <summary>
    /// Two or more colours share one name with their number; other parts have their names joined by
    /// commas. Chips and cash have an empty name, for which the tag adds no label.
    /// </summary>
    string NameOf(PrizePart[] parts) => parts is [{ Type: RewardType.TableColor }, _, ..]
        ? PrizePart.NameOfTables(parts.Length, colors.AllTableColors.Count)
        : string.Join(", ", parts.Select(part => part.Name));

    static Place InArc(int index, int count)
    {
        // Needs a count of at least 2, as it divides by count - 1. Three pictures get -48, 0 and
        // 48 degrees: the middle one stands at a height of 260, the others about 267 to each side
        // at about 359.
        float angle = (Arc / (count - 1) * index - Arc / 2) * MathF.PI / 180;
        return Place.Top(MathF.Sin(angle) * Radius * 1.2f, 560 - MathF.Cos(angle) * Radius);
    }

    void Collect()
    {
        fireworks.Stop();
        // Disabled at once, since a second press would run GoOn twice and skip a reward.
        collect!.Usable = false;
        // The breathing can stop at any scale between 1 and 1.1, so the scale is set back after
        // it.
        breath?.Kill();
        collect.Scale = new(1);
        collect.FadeTo(0, HideTime);
        Run(GoOn());
    }

    IEnumerator<Wait> GoOn()
    {
        // Fades the pictures and the tag together. The stand is emptied while it can't be seen,
        // and gets its alpha back for the next reward.
        yield return Wait.For(stand.FadeTo(0, HideTime));
        stand.Clear();
        stand.Alpha = 1;
        index++;
        if (index < rewards.Count) yield return Run(Present());
        else Finish();
    }

    /// <summary>
    /// Fades the whole node with chest, rays and mask, and reports only when that is done.
    /// </summary>
    void Finish() => FadeTo(0, HideTime).Then(() => Collected?.Invoke());

    /// <summary>Unfolds under a reward and says what it is.</summary>
    sealed class PriceTag : Node
    {
        readonly PrizePart part;
        readonly Label words;

        public PriceTag(PrizePart part, string name)
        {
            this.part = part;
            string text = part.IsMoney ? part.Amount : part.Days == 1 ? "Use For 1 Day" : $"Use For {part.Days} Days";
            // Measured with the final text, so the tag keeps its width while the number counts up
            // from 0.
            Size = new(Text.Width(Say(text), Text.Display) + 80, 72);
            words = Add(new Label(Say(part.IsMoney ? "0" : text), Text.Display, Palette.Cocoa));
            // The name stands far above the tag, over the pictures. With the tag's middle at 628
            // and its height of 72, it lies at 628 - 36 - 486 = 106 from the top.
            if (name != "") Add(new Label(name, Text.Title, Palette.Glow), Place.Top(-486));
            // Has no width until Unfold opens it.
            Scale = new(0, 1, 1);
        }

        public Timeline Unfold(float countTime)
        {
            var steps = new Timeline(this)
                .Append(Change(() => Scale, scale => Scale = scale, System.Numerics.Vector3.Lerp, System.Numerics.Vector3.One, RewardTime));
            // Counting begins when the tag is open and uses the format of Amount, so it ends on
            // the same digits. Items with days have nothing to count.
            if (part.IsMoney) steps.Append(Count(0, part.Count, countTime, value =>
                words.Text = Say(value.ToString("N0", CultureInfo.InvariantCulture))));
            return steps;
        }

        public Motion Pulse() => ScaleTo(1.25f, 0.25f, Ease.SineInOut).Repeat(Loop.BackAndForth, 4);

        /// <summary>
        /// Cash has no reward type of its own here, so money that isn't coins gets the word: "500
        /// Cash", but "500" for coins.
        /// </summary>
        string Say(string text) => part.IsMoney && part.Type != RewardType.Coins ? $"{text} Cash" : text;

        protected override void Draw(SKCanvas canvas)
        {
            var tag = new SKRect(0, 0, Size.X, Size.Y);
            Brush.Shadow(canvas, tag, 20, 12, 0.6f);
            Brush.Shade(canvas, tag, 20, Palette.Paper, Palette.Cream);
            canvas.DrawRoundRect(SKRect.Inflate(tag, -5, -5), 15, 15, Brush.Line(Palette.Gold, 3));
        }
    }
}
