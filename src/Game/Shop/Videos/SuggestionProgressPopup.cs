/*
 * Offers a series of videos with equal rewards, showing the sum of them as the prize and the views
 * so far on a bar. The series object is shared with EngineAdsService, which counts a view before
 * ShowProgress runs. ShowProgress then moves the bar to the new count and, after the last view,
 * swaps the watch button for Collect.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;
using static Quellin.Game.HttpLoginAdsModel;

namespace Quellin.Game;

/// <summary>Offers several videos after a game, and shows the player's progress.</summary>
sealed class SuggestionProgressPopup : Popup
{
    const float Delay = 0.51f, Step = 0.36f; // seconds

    readonly EngineAds ads;
    readonly AdsPlacementData series;
    readonly Action refused;
    readonly Drawing prize, bar;
    readonly WatchAdButton watch;
    readonly Button collect;
    /// <summary>
    /// Takes fractions during the animation and lags behind series.claim until that ends.
    /// </summary>
    float views; // the number of views on the progress bar

    /// <param name="refused">Called when the player refuses, or when no views are left today.</param>
    public SuggestionProgressPopup(Func<Node, EngineAds> makeAds, Action refused) : base("NEED MORE COINS?", 600, 540)
    {
        ClosesWithScene = true;
        ads = makeAds(this);
        series = ads.GetData() ?? new();
        this.refused = refused;
        views = series.claim;
        // Multiplied as long, because 500,000,000 times 5 would overflow an int.
        long all = (long)series.reward * series.limit;
        prize = new Drawing(Paper.Size.X, VideoPrize.Height, (canvas, area) => VideoPrize.Draw(canvas, area, all));
        Paper.Add(prize, Place.Top(0).ByEdge);
        bar = Paper.Add(new Drawing(Paper.Size.X - 60, 36, DrawViews), Place.Top(326));
        watch = Paper.Add(new WatchAdButton(280, Watch), WatchAdButton.AtBottom);
        collect = new Button("COLLECT", Kind.Go, Dismiss, Icon.Check) { Size = watch.Size, Active = false, Usable = false };
        Paper.Add(collect, WatchAdButton.AtBottom);
    }

    // A player who has started the series is asked again after the next game.
    protected override void Leave()
    {
        // With no view claimed, leaving is a refusal. With 2 of 5 claimed it is one only if the
        // total of all places is used up.
        if (series.claim <= 0 || ads.IsCompleted) refused();
        base.Leave();
    }

    void Watch()
    {
        watch.Usable = false;
        // Goes beyond the total of all places, but the place's own limit still holds. A skipped
        // video counts as failed and frees the button.
        ads.Show(onSuccess: ShowProgress, onFail: () => watch.Usable = true, ignoreLimit: true);
    }

    void ShowProgress()
    {
        watch.Usable = true;
        // A fixed copy is needed, because ShowViews overwrites the field at each step of the
        // tween.
        float from = views;
        var show = new Timeline(this).Insert(Delay, new Tween(this, Step, share => ShowViews(float.Lerp(from, series.claim, share))));
        // With views left, the popup stays open and the watch button serves for the next one.
        if (series.left > 0) return;
        Title = "CONGRATULATIONS!";
        RemoveClose();
        watch.Active = false;
        collect.Active = true;
        // Collect is visible at once, but can't be used until the timeline has played the bar and
        // the pulsing prize.
        show.Append(prize.ScaleTo(1.12f, Step, Ease.SineInOut).Repeat(Loop.BackAndForth, 4)).Call(() => collect.Usable = true);
    }

    void ShowViews(float count)
    {
        views = count;
        bar.Redraw();
    }

    void DrawViews(SKCanvas canvas, SKRect area)
    {
        // The bar follows the animated count, so 2.5 of 5 fills half, while the text below names
        // the claimed views. A limit of 0 draws an empty bar instead of dividing by zero.
        Surfaces.Progress(canvas, area, series.limit > 0 ? Math.Clamp(views / series.limit, 0, 1) : 0, Palette.Leaf);
        Text.Draw(canvas, $"{series.claim}/{series.limit} Views", area.MidX, area.MidY, Text.Label, SKColors.White, Align.Center);
    }
}
