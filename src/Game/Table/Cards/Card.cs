using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One of the table's cards, or a dummy that stands for a card nobody may see.</summary>
public sealed class Card : KeltraCard
{
    const float Corner = 0.09f * Wide;

    static readonly SKColor Grey = new(0xFFA5ABB6);
    static readonly Sketch Glow = new(new(Wide, Tall), DrawGlow);

    Motion? way;
    Timeline? glowing;
    float glow;

    /// <summary>A dummy: face down, made for one occasion and destroyed afterwards.</summary>
    public Card()
    {
        IsDummy = true;
        Name = "DummyCard";
    }

    public Card(int rawIndex) => Initialize(rawIndex);

    public CardModel model { get; private set; } = new(-1);
    public bool isClickable { get; private set; } = true;

    /// <summary>Chosen to be put away.</summary>
    public bool isInKittyPanel { get; set; }

    public bool IsDummy { get; }

    /// <summary>How far it stands out of the hand. The pointer still finds it where it stood before.</summary>
    public float Lift { get; set; }

    /// <summary>Hears when the pointer comes over the card, and when it leaves.</summary>
    public Action<Card, bool>? Pointed { get; set; }

    /// <summary>A dummy gets a face by this, and remains one.</summary>
    public void Initialize(int rawIndex)
    {
        model = new(rawIndex);
        Initialize(model.GetSuitType(), model.GetRankType());
        Name = model.ToString();
    }

    public void SetClickable(bool canClick) => isClickable = canClick;

    /// <summary>Greys a card that may not be played.</summary>
    public void Highlight() => Tint = Grey;

    public void CancelHighlight() => Tint = SKColors.White;

    public void EnableGlow(float fadeInDuration, float fadeOutDuration, float glowingTime)
    {
        DisableGlow();
        glowing = new Timeline(this).Append(GlowTo(1, fadeInDuration)).Wait(glowingTime).Append(GlowTo(0, fadeOutDuration));
    }

    public Motion GlowTo(float to, float seconds) => Change(() => glow, now => Set(ref glow, now), float.Lerp, to, seconds);

    public void DisableGlow()
    {
        glowing?.Kill();
        glow = 0;
    }

    /// <summary>Sends the card there from wherever it is, whatever way it was on.</summary>
    /// <param name="arc">How far the way swings out in its middle.</param>
    public Motion Fly(Spot to, float seconds, Func<float, float>? ease = null, Vector3 arc = default)
    {
        way?.Kill();
        return way = MoveTo(to, seconds, ease, arc);
    }

    public void Put(Spot there)
    {
        way?.Kill();
        Spot = there;
    }

    /// <summary>On another one, with its back up.</summary>
    public void LieOn(Node other)
    {
        var spot = SpotOn(other);
        Put(IsDummy ? spot : spot with { Angles = new(0, 180, -spot.Angles.Z) });
    }

    /// <summary>As new, wherever it was and whatever it was doing.</summary>
    public void Reset()
    {
        KillMotions();
        glow = Lift = 0;
        Pointed = null;
        isInKittyPanel = false;
        isClickable = true;
        CancelHighlight();
        (Alpha, Spot) = (1, new(default));
    }

    protected override bool Contains(SKPoint point) => base.Contains(point) || base.Contains(point with { Y = point.Y - Lift });

    protected override void OnEnter() => Pointed?.Invoke(this, true);

    protected override void OnExit() => Pointed?.Invoke(this, false);

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        base.DrawNow(canvas, alpha);
        if (glow > 0) Glow.Draw(canvas, Stage!.Density, alpha * glow);
    }

    // Round the card only: the light may not lie on its face.
    static void DrawGlow(SKCanvas canvas)
    {
        var card = new SKRoundRect(new(0, 0, Wide, Tall), Corner);
        canvas.Save();
        canvas.ClipRoundRect(card, SKClipOperation.Difference, antialias: true);
        canvas.DrawRoundRect(card, Brush.Soft(Palette.Gold, 8));
        canvas.Restore();
        canvas.DrawRoundRect(new SKRect(1.5f, 1.5f, Wide - 1.5f, Tall - 1.5f), Corner - 1, Corner - 1, Brush.Line(Palette.Gold, 3.3f));
    }
}
