using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One of the table's cards, or a dummy for a card that the player may not see.</summary>
public sealed class Card : KeltraCard
{
    const float Corner = 0.09f * Wide;

    static readonly SKColor Grey = new(0xFFA5ABB6);
    static readonly Sketch Glow = new(new(Wide, Tall), DrawGlow);

    Motion? way;
    Timeline? glowing;
    float glow;

    /// <summary>Creates a dummy: face down, used for one animation and destroyed afterwards.</summary>
    public Card()
    {
        IsDummy = true;
        Name = "DummyCard";
    }

    public Card(int rawIndex) => Initialize(rawIndex);

    public CardModel model { get; private set; } = new(-1);
    public bool isClickable { get; private set; } = true;

    /// <summary>True if the player has chosen the card for the kitty.</summary>
    public bool isInKittyPanel { get; set; }

    public bool IsDummy { get; }

    /// <summary>How far the card is raised out of the hand. Pointer hits are still tested at its lowered place.</summary>
    public float Lift { get; set; }

    /// <summary>The card has a golden edge, because the next press plays it.</summary>
    public bool IsChosen { get; set { if (Set(ref field, value)) Invalidate(); } }

    /// <summary>Called with true when the pointer enters the card, and with false when it leaves.</summary>
    public Action<Card, bool>? Pointed { get; set; }

    /// <summary>Gives a dummy a face. It stays a dummy.</summary>
    public void Initialize(int rawIndex)
    {
        model = new(rawIndex);
        Initialize(model.GetSuitType(), model.GetRankType());
        Name = model.ToString();
    }

    public void SetClickable(bool canClick) => isClickable = canClick;

    /// <summary>Tints a card that may not be played grey.</summary>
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

    /// <summary>Moves the card to a place from wherever it is, and cancels its current motion.</summary>
    /// <param name="arc">How far the path is bent in its middle.</param>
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

    /// <summary>Places the card face down on another one.</summary>
    public void LieOn(Node other)
    {
        var spot = SpotOn(other);
        Put(IsDummy ? spot : spot with { Angles = new(0, 180, -spot.Angles.Z) });
    }

    /// <summary>Resets the card to its initial state and stops its motions.</summary>
    public void Reset()
    {
        KillMotions();
        glow = Lift = 0;
        Pointed = null;
        isInKittyPanel = false;
        IsChosen = false;
        isClickable = true;
        CancelHighlight();
        Alpha = 1;
        Spot = new(default);
    }

    protected override bool Contains(SKPoint point) => base.Contains(point) || base.Contains(point with { Y = point.Y - Lift });

    protected override void OnEnter() => Pointed?.Invoke(this, true);

    protected override void OnExit() => Pointed?.Invoke(this, false);

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        base.DrawNow(canvas, alpha);
        float edge = IsChosen ? 1 : glow;
        if (edge > 0) Glow.Draw(canvas, Stage!.Density, alpha * edge);
    }

    // The glow is drawn around the card only, because it must not cover the face.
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
