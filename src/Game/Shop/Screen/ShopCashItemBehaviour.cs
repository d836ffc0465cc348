/*
 * Builds the parts of the card once, in the constructor, and then only switches them on and off.
 * ForSale and Purchased go through Reset, which ends a running motion and brings the parts back to
 * their resting look, before they activate their own; NotEnoughCash is a passing notice in place
 * of the price. The fields offer and isPurchased remember what is shown, so a repeated call
 * neither rebuilds the button nor cuts off an animation.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows an item that is paid with cash in one of three states: for sale, owned for some days, too expensive.</summary>
public sealed class ShopCashItemBehaviour : Node
{
    const float Button = 56, TallestClock = 110, Radius = 14, Darkness = 0.36f;
    const float Buying = 0.5f, Notice = 1; // seconds

    static readonly TextStyle Line = Text.Small with { Weight = Weight.ExtraBold };

    readonly Action<SKCanvas, SKRect> draw;
    readonly SKRect picture, foot;
    readonly Node? plans;
    readonly Node forSaleGroup, clockGroup, notEnoughCash;
    readonly Drawing darkenGroup, purchasedTag, newTag;
    readonly CashItemTimer timer = new();
    /// <summary>
    /// The stamp and the notice share this field, so Reset can end whichever of them is running.
    /// </summary>
    Motion? motion;
    (int Days, int Price, bool IsNew)? offer;
    /// <summary>
    /// Never true while offer is set, because ForSale and Purchased both clear the two through
    /// Reset first.
    /// </summary>
    bool isPurchased;

    /// <param name="picture">Where the goods are drawn.</param>
    /// <param name="foot">The area for the price or the remaining time.</param>
    /// <param name="plans">Replaces the price if there are several offers.</param>
    public ShopCashItemBehaviour(Vector2 size, SKRect picture, SKRect foot, Action<SKCanvas, SKRect> draw, Node? plans = null)
    {
        // The methods below that make the stamp, the clock and the notice read picture and foot
        // from the fields, so these are set before any part is added.
        this.draw = draw;
        this.picture = picture;
        this.foot = foot;
        this.plans = plans;
        Size = size;
        newTag = Add(
            new Drawing((canvas, _) => Badges.Tag(canvas, picture.Left + 36, picture.Top + 22, "NEW", Palette.Leaf, SKColors.White)),
            Place.All());
        darkenGroup = Add(
            new Drawing(picture.Width, picture.Height,
                (canvas, area) => canvas.DrawRoundRect(area, Radius, Radius, Brush.Fill(Palette.Night))),
            At(picture));
        purchasedTag = Add(MakeStamp(), PlaceOfStamp());
        forSaleGroup = Add(new Node { Size = new(foot.Width, foot.Height), AsOne = true }, At(foot));
        clockGroup = Add(MakeClock(), Place.TopLeft(foot.MidX, foot.MidY));
        notEnoughCash = Add(MakeNotice(), At(foot));
        if (plans != null) forSaleGroup.Add(plans, Place.All());
        timer.Expired += () => Expired?.Invoke();
    }

    public event Action? BuyClicked;

    /// <summary>The player doesn't own the item any more.</summary>
    public event Action? Expired;

    public void ForSale(int duration, int cost, bool newSet)
    {
        // The same offer again leaves a running notice alone. After a purchase offer is null,
        // which equals no tuple, so the sale state is built anew.
        if (offer == (duration, cost, newSet)) return;
        Reset();
        offer = (duration, cost, newSet);
        newTag.Active = newSet;
        forSaleGroup.Active = true;
        // Offer clears the group, which would throw out the plans that the constructor put there.
        if (plans == null) Offer(duration, cost);
    }

    /// <param name="remainingTime">Seconds from now.</param>
    /// <param name="animate">The stamp falls while the price gives way to the clock.</param>
    public void Purchased(int remainingTime, bool animate)
    {
        // If the card shows a purchase already, only the time is renewed: a falling stamp goes on,
        // and animate has no effect.
        if (!isPurchased)
        {
            Reset();
            isPurchased = true;
            foreach (var node in (Node[])[darkenGroup, purchasedTag, clockGroup]) node.Active = true;
            if (animate) Stamp();
        }
        // Comes last, because a time of 0 raises Expired inside this call and the handler may
        // change the state again; a Reset after that would undo its change.
        timer.SetTime(remainingTime);
    }

    public void NotEnoughCash()
    {
        // A further click during the notice, or while the stamp falls, doesn't start a second
        // motion.
        if (motion is { Ended: false }) return;
        forSaleGroup.Touchable = false;
        notEnoughCash.Active = true;
        notEnoughCash.Alpha = 0;
        // The notice takes 1 second to appear, stays for 1 and needs 1 to go, so the price can't
        // be clicked for 3 seconds.
        motion = new Timeline(this)
            .Append(notEnoughCash.FadeTo(1, Notice)).Join(forSaleGroup.FadeTo(0, Notice))
            .Wait(Notice)
            .Append(notEnoughCash.FadeTo(0, Notice)).Join(forSaleGroup.FadeTo(1, Notice))
            .Call(() =>
            {
                // Reset makes these two settings itself, so a motion that it ends halfway leaves
                // neither the notice nor a dead button behind.
                notEnoughCash.Active = false;
                forSaleGroup.Touchable = true;
            });
    }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Paper(canvas, new(0, 0, Size.X, Size.Y), 24);
        draw(canvas, picture);
    }

    void Reset()
    {
        // The motion ends before the values are set, or its next steps would go on changing them.
        motion?.Kill();
        offer = null;
        isPurchased = false;
        foreach (var node in (Node[])[newTag, darkenGroup, purchasedTag, forSaleGroup, clockGroup, notEnoughCash]) node.Active = false;
        darkenGroup.Alpha = Darkness;
        purchasedTag.Alpha = clockGroup.Alpha = forSaleGroup.Alpha = 1;
        purchasedTag.Scale = Vector3.One;
        forSaleGroup.Touchable = true;
    }

    void Stamp()
    {
        // The price is active once more so that it can be seen fading, but takes no touches, so it
        // can't be bought twice.
        forSaleGroup.Active = true;
        forSaleGroup.Touchable = false;
        darkenGroup.Alpha = purchasedTag.Alpha = clockGroup.Alpha = 0;
        // The stamp starts unseen at three times its size and shrinks to 1 within half a second.
        purchasedTag.Scale = new(3);
        motion = new Timeline(this)
            .Append(purchasedTag.FadeTo(1, Buying, Ease.ExpoIn))
            .Join(purchasedTag.ScaleTo(1, Buying, Ease.ExpoIn))
            .Join(darkenGroup.FadeTo(Darkness, Buying, Ease.ExpoIn))
            .Join(forSaleGroup.FadeTo(0, Buying))
            .Join(clockGroup.FadeTo(1, Buying))
            .Call(() => forSaleGroup.Active = false);
    }

    void Offer(int duration, int cost)
    {
        forSaleGroup.Clear();
        // The words go about halfway into the room above the button: in a foot 108 high, at (108 -
        // 56 + 2) / 2 = 27.
        forSaleGroup.Add(new Label($"UNLOCK  FOR  {duration}  DAYS", Line, Palette.Clay), Place.Top((foot.Height - Button + 2) / 2));
        forSaleGroup.Add(PriceButton.For(cost, () => BuyClicked?.Invoke(), new(foot.Width, Button)), Place.Bottom(0).ByEdge);
    }

    Node MakeClock()
    {
        // The limit keeps the words near the plate in a tall foot, since the gap between them
        // grows with the height of the group.
        var group = new Node { Size = new(foot.Width, Math.Min(foot.Height, TallestClock)) };
        group.Add(new Label("YOURS FOR", Line, Palette.Clay), Place.Top((group.Size.Y - Button + 2) / 2));
        var plate = group.Add(
            new Drawing(foot.Width, Button, (canvas, area) => Surfaces.Well(canvas, area, 16, Palette.Ink)), Place.Bottom(0).ByEdge);
        plate.Add(timer);
        return group;
    }

    Node MakeNotice()
    {
        var group = new Node { Size = new(foot.Width, foot.Height) };
        group.Add(new Drawing(46, 46, (canvas, area) => Tokens.Draw(canvas, Token.Cash, area.MidX, area.MidY, 46)), Place.Center(0, 14));
        group.Add(new Label("Not enough cash", Text.Label, Palette.Coral.Darker(0.3f)), Place.Center(0, 18 - foot.Height / 2));
        return group;
    }

    // On a low picture the stamp must not cover the item in the middle.
    bool IsLow => picture.Height < 200;

    Drawing MakeStamp() => new(260, 100, (canvas, area) => Goods.Stamp(canvas, area.MidX, area.MidY, "PURCHASED", IsLow ? 0.78f : 1.2f));

    /// <summary>
    /// A picture 142 high counts as low, so the stamp sits 26 above its lower edge instead of at
    /// half its height.
    /// </summary>
    Place PlaceOfStamp() => Place.TopLeft(picture.MidX, IsLow ? picture.Bottom - 26 : picture.MidY);

    static Place At(SKRect area) => Place.TopLeft(area.Left, area.Top).ByEdge;
}
