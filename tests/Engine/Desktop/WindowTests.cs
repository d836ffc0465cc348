/*
 * Drives a Window on SDL's dummy driver, so the tests need no screen. The constructor runs one
 * frame before it starts to count, so that frames holds just those a test causes. Send queues an
 * event: a redraw has to produce a frame at once, while for other events the tests call
 * window.Frame afterwards. The collection keeps these tests from running in parallel with others
 * of the same collection.
 */
using SDL;
using static SDL.SDL3;

namespace Quellin.Engine.Tests;

/// <summary>A window on a display that SDL only imitates. The tests send it the system's events.</summary>
[Collection("SDL")]
public sealed class WindowTests : IDisposable
{
    readonly Stage stage = new();
    readonly Window window;
    int frames;

    public WindowTests()
    {
        // This must come before the window is made, because SDL chooses its driver when video is
        // initialised.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy");
        window = new(stage, "Quellin");
        window.Frame(0);
        stage.FrameStarted += () => frames++;
    }

    public void Dispose()
    {
        window.Dispose();
        stage.Dispose();
    }

    [Fact]
    public async Task The_game_goes_on_while_the_player_moves_or_resizes_the_window()
    {
        double before = stage.Time;
        Send(Redraw); // the system keeps the thread, so nobody calls Frame
        await Task.Delay(40, TestContext.Current.CancellationToken); // may end some milliseconds early
        Send(Redraw);
        Assert.Equal(2, frames);
        Assert.InRange(stage.Time - before, 0.02, 10);
    }

    [Fact]
    public void A_frame_never_runs_within_another_one()
    {
        // Each frame asks for another one from within. The inner request must be ignored, or the
        // frames would nest without end.
        stage.FrameStarted += () => Send(Redraw);
        window.Frame(0);
        Assert.Equal(1, frames);
        Send(Redraw);
        Assert.Equal(2, frames);
    }

    [Fact]
    public void A_game_that_asks_before_it_closes_ends_without_an_answer_when_the_desktop_is_gone()
    {
        // True keeps the game open when the window's close button is used; the quit event has to
        // end it all the same, except on macOS.
        stage.Closing = () => true;
        Send(new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED });
        window.Frame(0);
        Assert.False(stage.Ended);
        Send(new() { type = (uint)SDL_EventType.SDL_EVENT_QUIT });
        window.Frame(0);
        Assert.NotEqual(OperatingSystem.IsMacOS(), stage.Ended); // there it only means "Quit" in the menu
    }

    /// <summary>
    /// Num Lock decides whether the keypad's 4 is an arrow or a digit, while Enter stays Enter even
    /// with it.
    /// </summary>
    [Theory]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_4, SDL_Keymod.SDL_KMOD_NONE, Key.Left)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_4, SDL_Keymod.SDL_KMOD_NUM, Key.Digit4)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_PERIOD, SDL_Keymod.SDL_KMOD_NONE, Key.Delete)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_ENTER, SDL_Keymod.SDL_KMOD_NUM, Key.Enter)]
    public void Keys_of_the_keypad_count_as_the_ordinary_ones(SDL_Scancode place, SDL_Keymod held, Key key) =>
        Assert.Equal(key, (Key)SDL_GetKeyFromScancode(place, held, key_event: true));

    [Fact]
    public unsafe void A_word_that_is_being_composed_stays_when_the_player_goes_to_another_window()
    {
        var field = new Field();
        stage.Root.Add(field);
        stage.Focus = field;
        // SDL queues a copy of the event, but the text in it is only a pointer, so the bytes stay
        // pinned until Frame has read them.
        fixed (byte* word = "kana"u8)
        {
            Send(new() { edit = { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, text = word } });
            Send(new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST });
            window.Frame(0);
        }
        // Field appends all text it receives, so this also fails if the word arrives twice.
        Assert.Equal("kana", field.Text);
    }

    [Fact]
    public void A_shortcut_works_when_its_keys_were_released_within_the_same_frame()
    {
        var pressed = new List<KeyPress>();
        stage.KeyPressed += pressed.Add;
        // Both events wait in the queue for one frame, so each press must carry the modifiers of
        // its own event and not those held when the frame runs.
        Send(KeyDown(SDL_Keycode.SDLK_A, SDL_Keymod.SDL_KMOD_LCTRL));
        Send(KeyDown(SDL_Keycode.SDLK_B, SDL_Keymod.SDL_KMOD_NONE));
        window.Frame(0);
        Assert.Equal([true, false], pressed.Select(press => press.Control));
    }

    [Fact]
    public void The_first_screen_fades_in_visibly_even_if_it_was_slow_to_open()
    {
        const float fade = 0.5f;
        float seen = 0;
        IEnumerator<Wait> Open()
        {
            var screen = stage.Root.Add(new Node { Alpha = 0 });
            screen.FadeTo(1, fade);
            // Blocks the thread for the whole length of the fade, as a slow screen would. If the
            // motion counted this time, the screen would appear at full alpha at once.
            SpinWait.SpinUntil(() => false, TimeSpan.FromSeconds(fade));
            yield return Wait.Frame;
            yield return Wait.FrameEnd;
            seen = screen.Alpha;
            stage.End();
        }
        stage.Post(() => stage.Root.Run(Open()));
        // Run returns because the routine ends the stage after noting the alpha.
        window.Run();
        Assert.InRange(seen, 0, 0.9f);
    }

    sealed class Field : Node
    {
        public Field() => CanFocus = true;

        public string Text { get; private set; } = "";

        protected override bool OnText(string text)
        {
            Text += text;
            return true;
        }
    }

    static SDL_Event Redraw => new() { window = { type = SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, data1 = 1 } };

    static SDL_Event KeyDown(SDL_Keycode key, SDL_Keymod held) => new() { key = { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, mod = held } };

    static unsafe void Send(SDL_Event happened) => Assert.True(SDL_PushEvent(&happened));
}
