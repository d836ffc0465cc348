/*
 * Drives a CountDownTimer on a bare Stage, with time moved by hand through Run, so no test waits
 * for a real clock. The timer gets a Recorder in place of the audio and a signal that tells it how
 * long the computer slept. Each test starts a countdown, moves time and compares the shown
 * seconds, the sounds playing and how often the callback ran.
 */
namespace Quellin.Game.Tests;

public sealed class CountDownTests : IDisposable
{
    readonly Stage stage = new();
    readonly ApplicationResumedSignal resumed = new();
    readonly Recorder sounds = new();
    readonly CountDownTimer timer;
    int completed;

    public CountDownTests()
    {
        timer = stage.Root.Add(new CountDownTimer(sounds, resumed));
        Run(0.1);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_last_seconds_tick_from_the_fourth_on_until_somebody_stops_the_timer()
    {
        timer.StartCountDown(15, () => completed++, playLastSecondsSound: true);
        // Seconds are rounded up: 4.1 left show as 5, and 0.3 later 3.8 left show as 4, when the
        // sound starts.
        Run(10.9);
        Assert.Equal((5, 0, 0), (timer.Seconds, sounds.Playing.Count, completed));
        Run(0.3);
        Assert.Equal((4, "Last seconds"), (timer.Seconds, Assert.Single(sounds.Playing)));
        Run(10);
        Assert.Equal((0, 1, 1), (timer.Seconds, sounds.Playing.Count, completed));
        timer.StopCountDown();
        Assert.Empty(sounds.Playing);
    }

    [Theory]
    [InlineData(5, 15)]  // it had 20 seconds
    [InlineData(30, 0)]
    public void A_countdown_includes_the_time_that_the_computer_slept(float pause, float left)
    {
        timer.StartCountDown(20, () => completed++);
        Run(0.1);
        resumed.Dispatch(pause);
        Assert.Equal(left == 0 ? 1 : 0, completed);
        // For a pause of 5, 14.9 seconds remain: 14.5 more do not finish it, the next 0.6 do. For
        // 30 the callback ran at once, and the negative time moves nothing.
        Run(left - 0.5);
        Assert.Equal(left == 0 ? 1 : 0, completed);
        Run(0.6);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void A_countdown_that_was_hidden_shows_the_remaining_time()
    {
        timer.StartCountDown(10, () => completed++);
        timer.Active = false;
        Run(3);
        timer.Active = true;
        Run(0.1);
        Assert.Equal(7, timer.Seconds);
        // The time runs out, yet a countdown that was hidden on the way does not call back.
        Run(8);
        Assert.Equal((0, 0), (timer.Seconds, completed));
    }

    [Fact]
    public void A_stopped_countdown_starts_again_from_the_beginning()
    {
        timer.StartCountDown(10, () => completed++);
        timer.StopCountDown();
        // Hiding and showing the timer must not revive a stopped countdown.
        timer.Active = false;
        timer.Active = true;
        Run(1);
        Assert.Equal(0, timer.Seconds);
        timer.StartCountDown(15, () => completed++);
        Run(15.1);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void A_stopped_timer_is_empty()
    {
        Assert.Empty(Drawn());
        timer.StartCountDown(15, null);
        Assert.Equal(["15"], Drawn());
        timer.StopCountDown();
        Assert.Empty(Drawn());
    }

    [Fact]
    public void A_countdown_of_zero_seconds_never_completes()
    {
        timer.StartCountDown(0, () => completed++);
        Run(1);
        Assert.Equal(0, completed);
    }

    IReadOnlyCollection<string> Drawn() => timer.DrawnTexts();

    void Run(double seconds)
    {
        // Steps of 0.02 seconds can overshoot slightly, so expectations keep some distance from
        // whole seconds.
        for (double end = stage.Time + seconds; stage.Time < end;) stage.Step(0.02f);
    }

    /// <summary>
    /// Playing gains an entry per start and loses one per stop, so a sound started twice would be
    /// noticed.
    /// </summary>
    sealed class Recorder : IAudioManager
    {
        public List<string> Playing { get; } = [];
        public bool SfxMute { get; set; }
        public bool MusicMute { get; set; }
        public string? Music => null;
        public void PlaySfx(string key, bool oneShot = true) => Playing.Add(key);
        public void StopSfx(string key) => Playing.Remove(key);
        public void PlayMusic() { }
        public void PlayMusic(string key) { }
        public void StopMusic() { }
        public void StopMusic(string key) { }
    }
}
