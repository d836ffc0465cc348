/*
 * Plays the opening of a mini chest as one timeline. ShowAnimation resets what an earlier run has
 * left, moves the chest from its place on the map to the middle, and lets AddBand and AddSlot add
 * the band and one slot for each part. The button becomes usable only when the timeline reaches
 * its end. Collect then fades the node out, switches it off and raises OnCollect.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows what a mini chest held: the rewards jump out of it one after the other.</summary>
public sealed class MiniChestPrizeController : Node
{
    const float SlotWidth = 214, BandHeight = 232, BandTop = 226;
    /// <summary>
    /// Stagger is shorter than JumpTime, so a reward leaves the chest while the one before is still
    /// in the air.
    /// </summary>
    const float Stagger = 0.83f, GrowTime = 0.21f, JumpTime = 1, FadeTime = 0.5f, ChestTime = 0.5f, LeaveTime = 0.27f, JumpHeight = 120;

    readonly Mask mask = new() { Active = true };
    readonly Node show = new();
    readonly Label title = new("You found a chest!", Text.Display, Palette.Glow) { Alpha = 0 };
    readonly Button collect;
    readonly Drawing chest = new(130, 130, DrawChest);
    readonly BackgroundFlashEffect rays = new(520, 0.3f) { Alpha = 0 };

    public MiniChestPrizeController()
    {
        Active = false;
        Place = Place.All();
        Add(mask, Place.Ground);
        Add(rays, Place.Top(330));
        Add(show, Place.All());
        Add(chest, Place.Top(552));
        Add(title, Place.Top(166));
        collect = Add(new Button("COLLECT", Kind.Go, Collect) { Size = new(280, 76) }, Place.Top(694));
    }

    public event Action? OnCollect;

    /// <param name="from">The chest on the map, which the picture of the open one takes over.</param>
    public void ShowAnimation(Node from, IReadOnlyList<PrizePart> parts)
    {
        // Removes the band of the last run together with its slots.
        show.Clear();
        Active = true;
        // Collect has left the node at alpha 0.
        Alpha = 1;
        mask.Alpha = title.Alpha = collect.Alpha = rays.Alpha = 0;
        collect.Usable = false;
        // Both are read while the chest stands at its own place: home is where it flies to,
        // opening is where the rewards jump out. Only then is it laid over the chest on the map.
        var home = chest.Spot;
        var opening = chest.Middle;
        chest.Spot = chest.SpotOn(from);
        var steps = new Timeline(this)
            .Append(mask.FadeTo(Surfaces.Deep, ChestTime)).Join(chest.MoveTo(home, ChestTime)).Join(rays.FadeTo(1, ChestTime));
        var band = AddBand(parts.Count);
        steps.Append(band.FadeTo(1, FadeTime));
        // The chest and the band take 0.5 each, so the first reward starts at 1, the second at
        // 1.83 and the third at 2.66.
        float begin = steps.Length;
        for (int i = 0; i < parts.Count; i++) AddSlot(steps, begin + i * Stagger, band, opening, parts[i], i);
        steps.Append(title.FadeTo(1, FadeTime)).Join(collect.FadeTo(1, FadeTime)).Call(() => collect.Usable = true);
    }

    // A band that is wider than the window gets smaller.
    Drawing AddBand(int slots)
    {
        // 30 stays free at both ends, and an empty chest gets a band for one slot. Two slots make
        // 488.
        float width = Math.Max(1, slots) * SlotWidth + 60;
        var band = show.Add(new Drawing(width, BandHeight, (canvas, area) => Surfaces.Glass(canvas, area, 30)) { Alpha = 0 },
            Place.Top(BandTop + BandHeight / 2));
        // The slots are children of the band and shrink with it. Five slots make 1130, which in a
        // window of 1000 gives 960 / 1130, about 0.85. It never grows above 1.
        band.Scale = new(Math.Min(1, (Size.X - 40) / width));
        return band;
    }

    void AddSlot(Timeline steps, float at, Node band, SKPoint opening, PrizePart part, int index)
    {
        // The middle of the slot: 137 for the first, 351 for the second.
        float x = 30 + SlotWidth * (index + 0.5f);
        var slot = band.Add(new Drawing(SlotWidth, 160, (canvas, area) => DrawPart(canvas, area, part)) { Alpha = 0 },
            Place.TopLeft(x, 94));
        var words = band.Add(new Label(WordsOf(part), Text.Heading, Palette.Paper) { Alpha = 0 }, Place.TopLeft(x, BandHeight - 41));
        // The slot's place in the band, read before the slot is put into the chest.
        var place = slot.Position;
        slot.Position = slot.PositionBelow(opening);
        slot.Scale = new(0.01f);
        steps.Insert(at, slot.ScaleTo(1, GrowTime)).Insert(at, slot.FadeTo(1, GrowTime));
        steps.Insert(at, slot.MoveTo(place, JumpTime, Ease.QuadInOut, arc: new(0, JumpHeight, 0)));
        steps.Insert(at, chest.Shake(5, 4, 0.3f));
        // The words wait until the picture has landed.
        steps.Insert(at + JumpTime, words.FadeTo(1, FadeTime));
    }

    /// <summary>
    /// Coins are matched first because IsMoney is true for them as well, and they would otherwise
    /// be called cash.
    /// </summary>
    static string WordsOf(PrizePart part) => part.Type switch
    {
        RewardType.Coins => $"{TextUtil.GetFormattedChipString(part.Count)} COINS",
        _ when part.IsMoney => $"{part.Amount} CASH",
        _ => $"FOR {TextUtil.GetFormattedDays(part.Days)}"
    };

    static void DrawPart(SKCanvas canvas, SKRect area, PrizePart part)
    {
        Brush.Light(canvas, Brush.Around(area.MidX, area.MidY, 100), Palette.Gold.Fade(0.3f));
        part.Draw(canvas, area.MidX, area.MidY, 122);
    }

    static void DrawChest(SKCanvas canvas, SKRect area) => Tokens.Draw(canvas, Token.OpenChest, area.MidX, area.MidY, area.Width);

    void Collect()
    {
        collect.Usable = false;
        FadeTo(0, LeaveTime).Then(() =>
        {
            // Switched off before the event, so a handler that asks whether the prize is still
            // showing gets no.
            Active = false;
            OnCollect?.Invoke();
        });
    }
}
