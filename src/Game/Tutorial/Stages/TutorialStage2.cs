/*
 * Lets a TutorialDealer enter and deal the deck, 4 × 12 + 6 = 54 cards, and afterwards fades in
 * two captions, one for the hands and one for the kitty.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Deals the deck: twelve cards for each player, and six for the kitty.</summary>
sealed class TutorialStage2 : TutorialStage
{
    public override string Text => "There are 54 cards including 2 Jokers.";

    public override void Play(Timeline sequence)
    {
        var table = Add(new TutorialTable(Sound));
        var dealer = table.Cards.Add(new TutorialDealer(table, Sound));
        sequence.Append(dealer.Enter()).Append(dealer.Deal());
        // Both fades start at 0 in this timeline, so the captions appear together. It is appended
        // after the two Caption calls have filled it.
        var captions = new Timeline(this);
        Caption(Place.Top(240, 618), 240, "12 cards for each player", Side.Bottom);
        var kitty = TutorialDealer.KittyPlace;
        // The tip is the kitty's own place, shifted by 60, so the caption follows if KittyPlace
        // changes.
        Caption(kitty with { Offset = kitty.Offset - new Vector2(0, 60) }, 200, "6 cards: the kitty", Side.Top);
        sequence.Append(captions);

        void Caption(Place tip, float width, string words, Side arrow)
        {
            var caption = Add(new Drawing(width, 2, (canvas, area) => Bubbles.Hint(canvas, area.MidX, 0, words, arrow)) { Alpha = 0 }, tip);
            captions.Insert(0, caption.FadeTo(1, 1.5f));
        }
    }
}
