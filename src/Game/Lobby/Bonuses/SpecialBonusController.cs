using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// The button of the time bonus in the lobby's header. It shows the remaining time, and sends coins to the player's balance when the bonus
/// is collected.
/// </summary>
public sealed class SpecialBonusController : Control
{
    const float WideWidth = 316, NarrowWidth = 182;
    const float CoinDelay = 1, CountingDelay = 1.2f, PrizeTime = 5; // seconds

    readonly TimeBonusController bonus;
    readonly Countdown countdown;
    BonusState state;
    string timer = "";
    Tooltip? prize;
    bool hadPrize; // whether the bubble with the prize was open when the press began, which closes it
    Motion? collecting;

    public SpecialBonusController(TimeBonusController bonus)
    {
        this.bonus = bonus;
        Size = new(WideWidth, 60);
        countdown = Add(new Countdown());
        countdown.Ticked += seconds =>
        {
            timer = TextUtil.FormatTime(seconds, showDays: false);
            Redraw();
        };
        countdown.Completed += () => Switch(BonusState.Ready);
        Pressed += () => hadPrize = prize is { Gone: false };
    }

    public event Action? LoginClicked, Collected;

    /// <summary>Raised when coins start to fly to the player's balance. Call the given action when the last one has started.</summary>
    public event Action<int, Action>? CoinsReleased;

    /// <summary>Shows the bonus from the login response.</summary>
    public void Show()
    {
        Active = bonus.NeedsLogin || bonus.IsAvailable;
        if (bonus.NeedsLogin) Switch(BonusState.Guest);
        else if (bonus.SecondsLeft > 0) StartCounting();
        else Switch(BonusState.Ready);
    }

    public void FitWindow(float width) => Size = new(width > Engine.Stage.Narrow ? WideWidth : NarrowWidth, Size.Y);

    protected override void Click()
    {
        if (state == BonusState.Guest) LoginClicked?.Invoke();
        else if (state == BonusState.Ready) Collect();
        else if (state == BonusState.Counting) TogglePrize();
    }

    protected override void Draw(SKCanvas canvas)
    {
        BonusKeys.Draw(canvas, Area, state, timer, bonus.Progress, State);
        DrawFocus(canvas, Area, 18);
    }

    void TogglePrize()
    {
        if (hadPrize) prize!.Close();
        else prize = Tooltip.Show(this, $"Next Bonus: {TextUtil.GetFormattedChipString(bonus.NextPrize)} coins", PrizeTime);
    }

    void Switch(BonusState state)
    {
        collecting?.Kill();
        countdown.Stop();
        this.state = state;
        Redraw();
    }

    void StartCounting()
    {
        Switch(BonusState.Counting);
        countdown.Start(bonus.SecondsLeft);
    }

    void Collect()
    {
        int coins = bonus.Step < 3 ? 6 : 10;
        bonus.ClaimTimeBonus(failed: Show);
        Switch(BonusState.Collecting);
        Collected?.Invoke();
        collecting = After(CoinDelay, () => CoinsReleased?.Invoke(coins, () =>
        {
            if (state == BonusState.Collecting) collecting = After(CountingDelay, StartCounting);
        }));
    }
}

public sealed class SpecialBonusMediator(SpecialBonusController view, StartLoginSignal startLogin, LoginSuccessSignal loggedIn,
    PlayPathCoinAnimationSignal flyCoins, HideCoinAnimationSignal hideCoins, IAudioManager audio) : Mediator
{
    // From below the button across the view to the balance.
    static readonly Vector2[] Way = [new(700, 150), new(400, 130), new(272, 50)];

    protected override void OnRegister()
    {
        view.LoginClicked += () => startLogin.Dispatch(LoginSettings.Facebook_Switch);
        view.Collected += () => audio.PlaySfx("Daily bonus coins fly");
        view.CoinsReleased += FlyCoins;
        Listen(loggedIn, (_, _) => view.Show());
        view.Show();
    }

    /// <summary>Removes flying coins when the player leaves the lobby.</summary>
    [SceneEvent(QuellinScenes.LobbyScene, SceneEventType.Unloading)]
    public void HideCoins() => hideCoins.Dispatch();

    void FlyCoins(int count, Action done)
    {
        var start = view.IntoView(new(34, view.Size.Y / 2));
        Vector2[] path = [new(start.X, start.Y), .. Way];
        flyCoins.Dispatch(new(path, count, DelayBetweenCoins: 0.12f, Duration: 0.9f, ScaleDuration: 0.75f, Ease.QuadIn), done);
    }
}
