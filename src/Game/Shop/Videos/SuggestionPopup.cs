/*
 * Offers one video and shows its prize with VideoPrize, which SuggestionProgressPopup uses as
 * well. Watch starts the video through EngineAds with this popup as owner; a finished one
 * dismisses the popup, any other result lets the player try again. Leave is where a refusal is
 * reported to the caller.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Offers a single video with a high reward after a game.</summary>
sealed class SuggestionPopup : Popup
{
    readonly EngineAds ads;
    readonly Action refused;
    readonly WatchAdButton watch;

    /// <param name="refused">Called when the player closes the popup without watching the video.</param>
    public SuggestionPopup(Func<Node, EngineAds> makeAds, Action refused) : base("Free coins", 600, 460)
    {
        ClosesWithScene = true;
        ads = makeAds(this);
        this.refused = refused;
        // The reward is looked up at each drawing, and shows as 0 if the place has no data.
        Paper.Add(
            new Drawing(Paper.Size.X, VideoPrize.Height, (canvas, area) => VideoPrize.Draw(canvas, area, ads.GetData()?.NextReward ?? 0)),
            Place.Top(0).ByEdge);
        watch = Paper.Add(new WatchAdButton(280, Watch), WatchAdButton.AtBottom);
    }

    protected override void Leave()
    {
        refused();
        base.Leave();
    }

    void Watch()
    {
        // Must precede Show, which can call onFail before it returns if the limits refuse the
        // video. The button would otherwise stay unusable.
        watch.Usable = false;
        ads.Show(onSuccess: Dismiss, onFail: () => watch.Usable = true);
    }
}

/// <summary>Draws the reward of a video.</summary>
static class VideoPrize
{
    /// <summary>
    /// The case takes 4 to 214 from the top, and the amount is drawn at 258, so both fit into this
    /// height.
    /// </summary>
    public const float Height = 290, Case = 210;

    public static void Draw(SKCanvas canvas, SKRect room, long chips)
    {
        Stall.Case(canvas, new(room.Left, room.Top + 4, room.Right, room.Top + 4 + Case), Felt.Colors[0], (_, area) =>
        {
            Festive.Rays(canvas, area.MidX, area.MidY, 260, 6, 0.25f);
            Goods.Chips(canvas, area.MidX, area.MidY, 180, 4);
        });
        string amount = chips.ToString("N0", CultureInfo.InvariantCulture);
        Amounts.Draw(canvas, Token.Chip, amount, room.MidX, room.Top + Case + 48, Text.Display, Palette.Ink);
    }
}
