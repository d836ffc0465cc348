using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The panel with the daily wheel. The server has drawn the result already, and the wheel stops there.</summary>
public sealed class DailyBonusController : Panel
{
    const float MiddleY = 334;
    const float SpinDelay = 15; // seconds, after which the wheel starts by itself
    const float FadeOutDelay = 0.51f; // the coins fly first
    const float LobbyTime = 0.27f; // seconds until the lobby is visible again

    const int MostForVideo = 5000;
    const float MultiplyTime = 2.5f;

    static readonly int[] FriendTiers = [10, 25, 50, 100];

    readonly IAudioManager audio;
    readonly IKeltraLogger logger;
    readonly BonusWheel wheel;
    readonly BonusSteps days = new(Icon.Calendar, "Day bonus", ["Day 1", "Day 2", "Day 3", "Day 4", "Day 5"]);
    readonly BonusSteps friends = new(Icon.Friends, "Friends bonus", ["0+ friends", "10+ friends", "25+ friends", "50+ friends", "100+ friends"]);
    readonly Node ground, hint;
    readonly Label start = new("", Text.Small, Palette.Mist);
    readonly Countdown countdown;
    readonly BonusSums sums;
    readonly EngineAds? ads;
    DailyBonusData data = new();
    bool hasSpun, hasLeft;

    /// <param name="tools">If null, no rewarded video is offered.</param>
    public DailyBonusController(IAudioManager audio, IKeltraLogger logger, AdsTools? tools = null)
    {
        if (tools != null) ads = new(PlacementId.DailyBonus, this, tools);
        this.audio = audio;
        this.logger = logger;
        Duration = 3;
        Solid = Modal = AsOne = true;
        ground = Add(new Drawing(DrawGround) { Alpha = 0 }, Place.Ground);
        Body = Add(new Node { Alpha = 0, AsOne = true }, Place.All());
        Body.Add(days, size => Beside(days, size, isLeft: true));
        Body.Add(friends, size => Beside(friends, size, isLeft: false));
        wheel = Body.Add(new BonusWheel(audio), Place.Top(MiddleY));
        wheel.SpinClicked += SpinTheWheel;
        hint = Body.Add(new DrawnButton(260, 56, (canvas, area, _) => DrawHint(canvas, area), SpinTheWheel), Place.Top(692));
        Body.Add(start, Place.Top(750));
        countdown = Body.Add(new Countdown());
        countdown.Ticked += seconds => start.Text = $"The wheel starts by itself in {seconds} {(seconds == 1 ? "second" : "seconds")}";
        countdown.Completed += SpinTheWheel;
        sums = Body.Add(new BonusSums(audio, Claim) { Active = false }, Place.Bottom(-BonusSums.Height).ByEdge);
        Body.Add(new Button(Icon.Close, click: Dismiss) { Sound = "Close-Back" }, Place.TopRight(Pages.Corner, Pages.Corner));
    }

    /// <summary>Raised when the player collects the bonus, with the point from which the coins fly.</summary>
    public event Action<SKPoint>? Claimed;

    /// <summary>Raised when the lobby is visible again, whether the bonus was collected or not.</summary>
    public event Action? Left;

    /// <summary>Raised when the lobby closes while the wheel is open.</summary>
    public event Action? Interrupted;

    public override Node Body { get; }

    /// <summary>The wheel has been spun, so the bonus is the player's, but he hasn't collected it.</summary>
    public bool HasUncollectedBonus => hasSpun && IsOpen;

    public void Initialize(DailyBonusData data)
    {
        this.data = data;
        wheel.Show(data.AmountsOnWheel);
        days.Reached = data.day - 1;
        friends.Reached = FriendTiers.Count(tier => data.friend_count >= tier);
        if (ads?.CheckState() == true && ads.HasPlacement() && data.total_amount <= MostForVideo) sums.OfferVideo(data.VideoFactor, WatchAd);
        countdown.Start(SpinDelay);
        Open();
        ground.FadeTo(1, 0.25f).After(1); // the lobby is covered quickly, and the wheel fades in slowly
        Body.FadeTo(1, 2).After(1);
        After(1.5f, () => Arriving = false); // it is visible by now
    }

    protected override bool OnBackButtonPressed()
    {
        bool isSeen = !Arriving; // otherwise the player would lose a wheel that he hasn't seen yet
        bool awaitsVideo = !Touchable; // and here the increase that the video brings
        if (isSeen && !awaitsVideo) Dismiss();
        return true;
    }

    // The panel has its own fade.
    protected override void Appear(float share) { }

    protected override void OnDisable() => Destroy();

    protected override void OnDestroy()
    {
        if (!hasLeft) Interrupted?.Invoke();
    }

    void SpinTheWheel()
    {
        hasSpun = true;
        hint.Usable = false;
        countdown.Stop();
        wheel.LockButton();
        start.Active = false;
        hint.ScaleTo(0, 0.5f);
        if (data.WinningSegment >= 0) wheel.SpinTo(data.WinningSegment, OnSpinComplete);
        else logger.E("Couldn't find the given winner reel, server-client reel data dictionaries did not match.");
    }

    void OnSpinComplete()
    {
        audio.PlaySfx("Daily bonus spin complete");
        sums.Active = true;
        sums.MoveYTo(15, 0.6f, Ease.BounceOut).Then(() => sums.Count(data));
    }

    void WatchAd()
    {
        sums.LockButtons(true);
        ads!.Show(onSuccess: () =>
        {
            sums.Multiply(data.total_amount, (long)Math.Ceiling(data.total_amount * data.VideoFactor));
            After(MultiplyTime, Claim);
        }, onSkip: Claim, onFail: () => sums.LockButtons(false));
    }

    void Dismiss()
    {
        if (hasSpun) Claim();
        else Close(0);
    }

    void Claim()
    {
        if (!IsOpen) return;
        sums.LockButtons(true);
        Claimed?.Invoke(sums.Active ? sums.Collect.Middle : wheel.Middle);
        Close(FadeOutDelay);
    }

    void Close(float delay)
    {
        if (!IsOpen) return;
        countdown.Stop();
        wheel.Stop();
        Close();
        Touchable = Arriving = true; // it covers the lobby, which the player can't see yet
        FadeTo(0, delay > 0 ? 1 : LobbyTime).After(delay);
        After(delay + LobbyTime, Leave);
    }

    void Leave()
    {
        Touchable = false;
        hasLeft = true;
        Left?.Invoke();
    }

    // Centres the column between the wheel and the edge of the window.
    static Place Beside(BonusSteps steps, Vector2 window, bool isLeft)
    {
        float middle = (window.X / 2 - BonusWheel.Radius - 24) / 2 + 6;
        steps.Size = new(Math.Min(232, middle * 2 - 44), 384);
        return isLeft ? Place.TopLeft(middle, 304) : Place.TopRight(middle, 304);
    }

    static void DrawGround(SKCanvas canvas, SKRect window)
    {
        Scenery.Calm(canvas, window);
        Brush.Light(canvas, Brush.Around(window.MidX, MiddleY, 520), Palette.Glow.Fade(0.4f));
    }

    static void DrawHint(SKCanvas canvas, SKRect area)
    {
        Surfaces.Glass(canvas, area, 28);
        Icons.Draw(canvas, Icon.Pointer, area.Left + 42, area.MidY, 30, Palette.Gold);
        Text.Draw(canvas, "Click to spin", area.Left + 72, area.MidY, Text.Heading, Palette.Paper);
    }
}
