using System.Collections.Concurrent;
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public class AudioTests
{
    [Fact(Timeout = 10_000)]
    public async Task What_is_muted_unknown_or_playing_already_is_not_begun()
    {
        var made = new ConcurrentQueue<string>();
        var log = new LogBook();
        using var stage = new Stage();
        using var sounds = new Sounds(stage, name =>
        {
            made.Enqueue(name);
            return [];
        });
        var audio = new AudioManager(sounds, log) { SfxMute = true };
        audio.PlaySfx("Button click");
        audio.SfxMute = false;
        audio.PlaySfx("Thunder");
        audio.StopMusic("Daily bonus background");
        audio.PlayMusic();
        audio.PlayMusic("Lobby music");
        audio.PlaySfx("Notification");
        while (made.Count < 2) await Task.Delay(5, TestContext.Current.CancellationToken);
        Assert.Equal(["Lobby music", "Notification"], made.Order());
        Assert.Equal(["W Audio configuration for 'Thunder' not found.", "W Music already playing : Lobby music"], log.Lines);
    }
}
