/*
 * Builds the picture of a bid, 4 plus a ranking rule, over a table with the dealt hand, and
 * uncovers it piece by piece.
 */
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Explains that a bid is a number and a ranking rule.</summary>
sealed class TutorialStage3 : TutorialStage
{
    public override string Text =>
        "Each player has to bid a [Number] and a card [Ranking Rule].\nPlayer with the highest bid becomes the [Bidder].";

    public override void Play(Timeline sequence)
    {
        Add(new TutorialTable(Sound, TutorialCards.Dealt));
        var rule = new TutorialSum.Part("", "ranking rule", Icon.Uptown);
        var bid = Add(new TutorialSum(new("4", "number"), rule, new("4", "a bid", Icon.Uptown), "The highest bid wins.") { Alpha = 0 });
        sequence.Append(bid.FadeTo(1, 1));
        // The pieces are hidden while the timeline is still being built, so the fade of the whole
        // sum doesn't show them early. The note comes last.
        foreach (var item in bid.Parts.Append(bid.Note))
        {
            item.Alpha = 0;
            sequence.Append(item.FadeTo(1, 1)).Wait(0.5f);
        }
    }
}
