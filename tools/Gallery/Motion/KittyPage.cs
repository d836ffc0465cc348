/*
 * Plays a kitty exchange: six cards fly in to join a hand of twelve, and six are picked into the
 * panel and then put away face down. Play sets the order and waits for the motions; its picks are
 * presses on the stage, so they take the same way as a user's, through OnPress to Choose. A card
 * is held either in hand or in chosen, and LayOut moves the hand to match after a change.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>Six cards come into the hand, six others are put into a panel by a press on each, and then away, face down.</summary>
sealed class KittyPage : Page
{
    const int Kitty = 6, Own = 12;

    readonly Node table = new() { CameraDistance = 1600 }, away = new();
    readonly Panel panel = new();
    readonly List<Card> hand = [.. Enumerable.Range(0, Own + Kitty).Select(i => new Card(i * 3))];
    /// <summary>
    /// The cards in the panel by slot; null marks a free one.
    /// </summary>
    readonly Card?[] chosen = new Card?[Kitty];
    TablePlan plan = new(1422);

    public KittyPage() : base("Kitty")
    {
        Add(new Ground(), Place.Ground);
        Add(table, Place.All());
        table.Add(new Players(), Place.All()).Position = new(0, 0, 2);
        table.Add(away);
        table.Add(panel, Place.Center(0, 31)).Position = new(0, 31, 1); // cards lie on it, so it has no mask and is one of them
        foreach (var card in hand) table.Add(card);
    }

    public override float[] Moments => [0.9f, 4.4f, 7, 8];

    protected override void OnResize() => plan = new(Size.X);

    protected override void OnStart() => Run(Play());

    protected override bool OnPress(Pointer pointer)
    {
        // Presses count just while the panel is fully open, not while it fades in or out.
        if (panel.Alpha == 1 && Stage!.At(pointer.Point) is Card card) Choose(card);
        return true;
    }

    IEnumerator<Wait> Play()
    {
        var kitty = hand[^Kitty..];
        for (int i = 0; i < Own; i++) hand[i].Spot = TablePlan.Hand(i, Own);
        for (int i = 0; i < Kitty; i++) kitty[i].Spot = plan.Kitty(i);
        panel.Alpha = 0;
        yield return Wait.For(0.5);
        yield return Wait.For(TakeIn(kitty));
        hand.Sort((one, other) => one.Id - other.Id);
        LayOut();
        yield return Wait.For(panel.Open());
        // The range is a copy. Choose takes cards out of hand during the loop, which would break a
        // loop over hand itself.
        foreach (var card in hand[..Kitty])
        {
            var edge = card.IntoView(new(20, 40)); // the next card covers the rest
            Stage!.Press(edge);
            Stage.Release(edge);
            yield return Wait.For(0.3);
        }
        yield return Wait.For(0.5);
        panel.FadeTo(0, 0.5f);
        yield return Wait.For(PutAway());
    }

    // They turn over on their way. The hand is sorted when the last one has been seen for a while.
    Timeline TakeIn(List<Card> kitty)
    {
        var all = new Timeline(this);
        for (int i = 0; i < kitty.Count; i++)
            all.Insert(i * 0.2f, kitty[i].MoveTo(TablePlan.Above(i, Kitty), 0.5f, Ease.SineInOut, arc: new(0, 30, -120)));
        // The last card starts at 1 s and lands at 1.5 s; with the pause the whole takes 2.3 s.
        return all.Wait(0.8f);
    }

    /// <summary>
    /// A chosen card goes back to the hand, sorted by Id; another one takes the first free slot.
    /// With the slots full, a further card stays in the hand.
    /// </summary>
    void Choose(Card card)
    {
        int place = Array.IndexOf(chosen, card);
        if (place >= 0)
        {
            chosen[place] = null;
            hand.Add(card);
            hand.Sort((one, other) => one.Id - other.Id);
        }
        else if ((place = Array.IndexOf(chosen, null)) >= 0)
        {
            chosen[place] = card;
            hand.Remove(card);
            card.KillMotions();
            card.MoveTo(card.SpotOn(panel.Slots[place]), 0.4f);
        }
        LayOut();
    }

    // The lowest cards stand in a row of their own as long as there are more than a hand holds.
    void LayOut()
    {
        // 18 cards give a row of 6 and a hand of 12; after two picks it is 4 and 12, and from 12
        // cards down the row is empty.
        int above = Math.Max(0, hand.Count - Own);
        for (int i = 0; i < hand.Count; i++)
        {
            hand[i].KillMotions();
            hand[i].MoveTo(i < above ? TablePlan.Above(i, above) : TablePlan.Hand(i - above, hand.Count - above), 0.5f);
        }
    }

    Timeline PutAway()
    {
        var all = new Timeline(this);
        for (int i = 0; i < Kitty; i++)
        {
            // Needs the six slots filled, which Play's presses do beforehand.
            var card = chosen[i]!;
            away.Take(card);
            all.Insert(i * 0.1f, card.SpinTo(new(0, 180, 0), 0.5f, Ease.SineInOut));
            all.Insert(i * 0.1f + 0.6f, card.MoveTo(plan.Kitty(i), 0.5f, Ease.SineInOut));
        }
        return all;
    }

    sealed class Panel : Node
    {
        public readonly Node[] Slots = new Node[Kitty];

        public Panel()
        {
            Size = new(596, 274);
            // The places run from 61 to 535, so both ends lie 61 from the panel's sides.
            for (int i = 0; i < Kitty; i++) Slots[i] = Add(new Slot(), Place.TopLeft(61 + i * 94.8f, 128));
        }

        public Timeline Open() => new Timeline(this).Append(new Tween(this, 0.5f, t => Scale = new(0.9f + 0.1f * t))).Join(FadeTo(1, 0.5f));

        protected override void Draw(SKCanvas canvas)
        {
            Surfaces.Glass(canvas, new(0, 0, Size.X, Size.Y), 26);
            Text.Draw(canvas, "Put six cards away", Size.X / 2, 32, Text.Heading, Palette.Paper, Align.Center);
        }
    }

    sealed class Slot : Node
    {
        public Slot() => Size = new(118 * Cards.Aspect, 118);

        /// <summary>
        /// Slots is a drawing class here, as the panel's field of that name is out of scope.
        /// </summary>
        protected override void Draw(SKCanvas canvas) => Slots.Draw(canvas, new(0, 0, Size.X, Size.Y));
    }
}
