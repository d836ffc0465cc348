/*
 * Sends an AudioManager muted, unknown, repeated and normal requests. Two records show the
 * outcome: the names for which the sound factory was called, and the lines in the log.
 */
using System.Collections.Concurrent;
using Quellin.Engine;
using Quellin.Sound;
using static SDL.SDL3;

namespace Quellin.Framework.Tests;

public class AudioTests
{
    [Fact]
    public async Task Muted_unknown_and_already_playing_sounds_are_not_started()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"); // without a sound card no sounds would be generated
        var made = new ConcurrentQueue<string>();
        var log = new LogBook();
        using var stage = new Stage();
        using var sounds = new Sounds(stage, name =>
        {
            made.Enqueue(name);
            return new float[Library.Rate];
        });
        var audio = new AudioManager(sounds, log) { SfxMute = true };
        audio.PlaySfx("Button click");
        audio.SfxMute = false;
        audio.PlaySfx("Thunder");
        audio.StopMusic("Daily bonus background");
        // Without a name this starts "Lobby music", so the next call only logs a warning.
        audio.PlayMusic();
        audio.PlayMusic("Lobby music");
        audio.PlaySfx("Notification");
        // The factory may be called later and in another order, hence the polling here and the
        // sorting below.
        await Soon.Is(() => made.Count == 2);
        Assert.Equal(["Lobby music", "Notification"], made.Order());
        Assert.Equal(["W Audio configuration for 'Thunder' not found.", "W Music already playing : Lobby music"], log.Lines);
    }
}
