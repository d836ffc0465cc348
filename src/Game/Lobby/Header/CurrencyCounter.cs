using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>
/// Shows the player's chips or cash. The difference is animated before the number counts; several changes are shown one after the other.
/// </summary>
public sealed class CurrencyCounter : Node
{
    const float RollTime = 0.9f;

    readonly DrawnButton wallet;
    readonly Label difference = new("", Text.Heading) { Alpha = 0 };
    readonly Queue<(long From, long To)> changes = [];
    (long From, long To) change;
    bool isAnimating;

    /// <param name="buy">Opens the shop; null if there is none for this currency.</param>
    public CurrencyCounter(Token token, float width, Action? buy = null)
    {
        Size = new(width, 42);
        wallet = Add(new DrawnButton(width, 42, (canvas, area, press) => Wallets.Draw(canvas, area, token, Digits(Shown), buy == null ? null : press), buy)
        {
            Name = $"Buy {token}",
            Solid = buy != null,
            CanFocus = buy != null
        });
        Add(difference);
    }

    /// <summary>The distance that the difference moves, below the amount.</summary>
    public float DifferenceWay { get; init; } = 60;

    /// <summary>The number on the screen, which is between two amounts while it counts.</summary>
    public long Shown { get; private set; }

    public void UpdateCurrency(long oldAmount, long currentAmount, bool animate)
    {
        if (!animate)
        {
            KillMotions(); // They would end with an older amount.
            changes.Clear();
            (isAnimating, difference.Alpha) = (false, 0);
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
        (isAnimating, difference.Alpha) = (false, 0);
        Show(change.To);
    }

    void Next()
    {
        if (isAnimating || !Awake || !changes.TryDequeue(out change)) return;
        isAnimating = true;
        bool isGain = change.To > change.From;
        difference.Text = (isGain ? "+" : "") + Digits(change.To - change.From);
        difference.Color = isGain ? Palette.Gain : Palette.Loss;
        difference.Place = Place.Center(0, isGain ? -DifferenceWay : 0);
        var fly = difference.MoveYTo(isGain ? 0 : -DifferenceWay, 0.6f);
        // Next to the amount it is faint, so that the digits stay readable.
        var flight = new Timeline(this);
        if (isGain) flight.Append(difference.FadeTo(1, 0.2f)).Wait(0.2f).Append(fly).Join(difference.FadeTo(0, 0.6f, Ease.QuadIn)).Append(Roll());
        else flight.Wait(0.4f).Append(Roll()).Join(fly).Join(difference.FadeTo(1, 0.6f)).Append(difference.FadeTo(0, 0.5f));
    }

    Motion Roll() => Count(change.From, change.To, RollTime, Show).Then(() =>
    {
        isAnimating = false;
        Next();
    });

    void Show(long amount)
    {
        Shown = amount;
        wallet.Redraw();
    }

    static string Digits(long amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
