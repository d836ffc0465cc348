/*
 * Leads the player through a series of videos in one popup, with a card for each reward. The
 * series is the object in which EngineAdsService counts finished views, so Update just reads claim
 * and limit again and sets title, message, buttons and cards to match. Watch starts the next
 * video; once the limit is reached, the Thanks button takes its place, closes the popup and may
 * lead on to the shop.
 */
using System.Globalization;
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;
using static Quellin.Game.HttpLoginAdsModel;

namespace Quellin.Game;

/// <summary>Offers a series of rewarded videos, each of which pays more than the previous one.</summary>
sealed class SpecialRoomProgress : Popup
{
    const float Gap = 12, Top = 62, Height = 176;

    readonly EngineAds ads;
    readonly AdsPlacementData series;
    readonly Action changed;
    readonly Label message;
    readonly Drawing steps;
    readonly WatchAdButton watch;
    readonly Button thanks;

    /// <param name="changed">Called after each video.</param>
    public SpecialRoomProgress(Func<Node, EngineAds> makeAds, Action changed) : base("Free coins", 820, 420)
    {
        ClosesWithScene = true;
        // With the popup as owner, it can't be touched while a video is requested, and a result
        // that arrives after it has gone is dropped.
        ads = makeAds(this);
        series = ads.GetData() ?? new();
        this.changed = changed;
        message = Paper.Add(new Label("", Text.Message, align: Align.Center), Place.Top(26));
        steps = Paper.Add(new Drawing(Paper.Size.X, Height, DrawSteps), Place.Top(Top).ByEdge);
        watch = Paper.Add(new WatchAdButton(280, Watch), WatchAdButton.AtBottom);
        thanks = Paper.Add(new Button("Thanks", Kind.Go, Thank) { Size = watch.Size }, WatchAdButton.AtBottom);
        Update();
    }

    void Thank()
    {
        Dismiss();
        ads.ShowDailyLimitPopup();
    }

    void Watch()
    {
        // The place may have run out or become unavailable while the popup was open. It then
        // closes without an error message.
        if (!ads.CheckPlacementLimit())
        {
            Dismiss();
            return;
        }
        watch.Usable = false;
        // No onSkip is given, so a skipped video ends in onFail and Update makes the button usable
        // again. The first video obeys the total of all places, but a started series may be
        // finished beyond it: claim 0 gives false here, 1 of 5 gives true.
        ads.Show(onSuccess: () =>
        {
            changed();
            Update();
        }, onFail: Update, ignoreLimit: series.HasProgress());
    }

    void Update()
    {
        bool isComplete = series.claim >= series.limit;
        Title = isComplete ? "CONGRATULATIONS!" : "Free coins";
        message.Text = isComplete ? "You collected all free coins" : "Each video pays more than the last one.";
        watch.Active = !isComplete;
        watch.Usable = true;
        thanks.Active = isComplete;
        // Leaves Thanks as the way out, since that one also offers the shop.
        if (isComplete) RemoveClose();
        steps.Redraw();
    }

    void DrawSteps(SKCanvas canvas, SKRect room)
    {
        int[] rewards = series.rewards ?? [];
        // The gaps lie between the cards: three cards in a width of 624 are 200 wide and start at
        // 0, 212 and 424. Max keeps the divisor above zero when there are no rewards.
        float width = (room.Width - (rewards.Length - 1) * Gap) / Math.Max(rewards.Length, 1);
        for (int i = 0; i < rewards.Length; i++)
        {
            string reward = rewards[i].ToString("N0", CultureInfo.InvariantCulture);
            DrawStep(canvas, Brush.Box(i * (width + Gap), 0, width, room.Height), i, reward);
        }
    }

    void DrawStep(SKCanvas canvas, SKRect card, int index, string reward)
    {
        // Claim is also the index of the next reward. With claim 2, cards 0 and 1 are ticked off,
        // card 2 gets the gold frame, and the rest wait.
        bool isNext = index == series.claim;
        if (index < series.claim)
        {
            Surfaces.Plate(canvas, card, 18);
            var mark = new Vector2(card.MidX, card.Top + 70);
            Brush.Shadow(canvas, Brush.Around(mark.X, mark.Y, 28), 28, 5);
            Brush.Disc(canvas, mark.X, mark.Y, 28, Palette.Leaf.Lighter(0.1f), Palette.Leaf.Darker(0.15f));
            Icons.Draw(canvas, Icon.Check, mark.X, mark.Y, 38, SKColors.White);
        }
        else
        {
            Felt.Swatch(canvas, card, 18, Felt.Colors[isNext ? 0 : 2]);
            // Later cards show bigger piles, up to a level of 5.
            Goods.Chips(canvas, card.MidX, card.Top + 70, 84, Math.Min(index, 5));
        }
        var ink = index < series.claim ? Palette.Clay : Palette.Paper;
        Amounts.Draw(canvas, Token.Chip, reward, card.MidX, card.Bottom - 32, Text.Heading, ink);
        if (isNext) canvas.DrawRoundRect(card, 18, 18, Brush.Line(Palette.Gold, 5));
    }
}
