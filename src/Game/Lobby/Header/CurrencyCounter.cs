using System.Globalization;
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// Shows the player's chips or cash. The difference is animated before the number counts; several changes are shown one after the other.
/// </summary>
public sealed class CurrencyCounter : Node
{
    const float RollTime = 0.9f, FlyTime = 0.6f; // seconds
    const int MostCashInDigits = 99_999;

    readonly DrawnButton wallet;
    readonly Difference difference = new() { Alpha = 0 };
    readonly Queue<(long From, long To)> changes = [];
    (long From, long To) change;
    bool isAnimating;

    /// <param name="buy">Opens the shop; null if there is none for this currency.</param>
    public CurrencyCounter(Token token, float width, Action? buy = null)
    {
        Size = new(width, 42);
        wallet = Add(new DrawnButton(width, 42, (canvas, area, press) => Wallets.Draw(canvas, area, token, AmountOf(token), buy == null ? null : press), buy)
        {
            Name = $"Buy {token}",
            Solid = buy != null,
            CanFocus = buy != null
        });
        Add(difference);
    }

    /// <summary>Where the difference can be read, seen from the amount. It moves from there or to there.</summary>
    public Vector2 DifferencePlace { get; init; } = new(0, -60);

    /// <summary>The number on the screen, which is between two amounts while it counts.</summary>
    public long Shown { get; private set; }

    public void UpdateCurrency(long oldAmount, long currentAmount, bool animate)
    {
        if (!animate)
        {
            Stop();
            changes.Clear();
            Show(currentAmount);
        }
        else if (oldAmount != currentAmount) changes.Enqueue((oldAmount, currentAmount));
        Next();
    }

    protected override void OnEnable() => Next();

    // The current animation ends when the screen is disabled. Waiting changes are shown when it is back.
    protected override void OnDisable()
    {
        if (!isAnimating) return;
        Stop();
        Show(change.To);
    }

    // The animation would end with an older amount.
    void Stop()
    {
        KillMotions();
        isAnimating = false;
        difference.Alpha = 0;
    }

    void Next()
    {
        if (isAnimating || !Awake || !changes.TryDequeue(out change)) return;
        isAnimating = true;
        bool isGain = change.To > change.From;
        difference.Text = (isGain ? "+" : "") + Digits(change.To - change.From);
        difference.Color = isGain ? Palette.Gain : Palette.Loss;
        difference.Scale = Vector3.One;
        (isGain ? ShowGain() : ShowLoss()).Then(() =>
        {
            isAnimating = false;
            Next();
        });
    }

    // It is read before it joins the amount. There it is faint, so that the digits stay readable.
    Timeline ShowGain()
    {
        difference.Place = Place.Center(DifferencePlace.X, DifferencePlace.Y);
        return new Timeline(this)
            .Wait(0.1f).Append(difference.FadeTo(1, 0.2f)).Wait(0.2f)
            .Append(difference.ScaleTo(1.3f, 0.2f)).Wait(0.36f).Append(difference.ScaleTo(1, 0.2f)).Wait(0.6f)
            .Append(difference.MoveTo(Vector2.Zero, FlyTime)).Join(difference.FadeTo(0, FlyTime, Ease.QuadIn))
            .Append(Roll());
    }

    Timeline ShowLoss()
    {
        difference.Place = Place.Center();
        return new Timeline(this)
            .Wait(0.4f).Append(Roll()).Join(difference.MoveTo(DifferencePlace, FlyTime)).Join(difference.FadeTo(1, FlyTime))
            .Append(difference.FadeTo(0, 0.5f));
    }

    Motion Roll() => Count(change.From, change.To, RollTime, Show);

    void Show(long amount)
    {
        Shown = amount;
        wallet.Redraw();
    }

    // There is less room for cash than for chips.
    string AmountOf(Token token) => token == Token.Cash && Shown > MostCashInDigits
        ? TextUtil.GetFormattedChipString(Shown / 1000 * 1000, showThousands: true, useWhiteSpace: false)
        : Digits(Shown);

    static string Digits(long amount) => amount.ToString("N0", CultureInfo.InvariantCulture);

    sealed class Difference() : Label("", Look.Text.Heading)
    {
        protected override void Draw(SKCanvas canvas)
        {
            Surfaces.Haze(canvas, new(0, 0, Size.X, Size.Y));
            base.Draw(canvas);
        }
    }
}
