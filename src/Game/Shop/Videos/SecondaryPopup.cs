/*
 * Shows the reward it was given and offers another video through the watch callback. The popup
 * doesn't know about limits: EngineAds checks them before showing it and again when the callback
 * starts the video.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows the reward of a video, and offers the next one.</summary>
sealed class SecondaryPopup : Popup
{
    readonly int reward;

    public SecondaryPopup(int reward, Action watch) : base("Well done", 620, 420)
    {
        ClosesWithScene = true;
        this.reward = reward;
        Paper.Add(new Drawing(DrawReward), Place.All());
        Paper.Add(new WatchAdButton(260, () =>
        {
            // Closes first, because the callback may bring up the daily limit popup instead of a
            // video.
            Dismiss();
            watch();
        }), WatchAdButton.AtBottom);
    }

    void DrawReward(SKCanvas canvas, SKRect room)
    {
        const string before = "You won ", after = " by watching the ad.";
        string amount = reward.ToString("N0", CultureInfo.InvariantCulture);
        Goods.Chips(canvas, room.MidX, room.Top + 82, 150, 2);
        float amountWidth = Amounts.Width(amount, Text.Message), y = room.Top + 192;
        // The line is drawn in three pieces, since the amount has its own drawing method, and
        // their total width is centred. With 200 of text, 60 of amount and the middle at 300, it
        // starts at 170.
        float x = room.MidX - (Text.Width(before + after, Text.Message) + amountWidth) / 2;
        Text.Draw(canvas, before, x, y, Text.Message, Palette.Ink);
        x += Text.Width(before, Text.Message);
        Amounts.Draw(canvas, Token.Chip, amount, x, y, Text.Message, Palette.Ink, Align.Left);
        Text.Draw(canvas, after, x + amountWidth, y, Text.Message, Palette.Ink);
        Text.Draw(canvas, "Watch again and win more!", room.MidX, y + 30, Text.Message, Palette.Ink, Align.Center);
    }
}
