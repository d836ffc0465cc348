/*
 * Checks names against the library and passes the known ones on to the Sounds player; unknown ones
 * are logged and ignored. It remembers the looping effect and the current piece, so a request to
 * stop any other name does nothing.
 */
using Quellin.Engine;
using Quellin.Sound;

namespace Quellin.Framework;

public sealed class AudioManager(Sounds sounds, IKeltraLogger logger) : IAudioManager
{
    const string LobbyMusic = "Lobby music";

    string? loop; // the effect that is looping

    public string? Music { get; private set; }

    public bool SfxMute
    {
        get => sounds.EffectVolume == 0;
        // Muting only sets the volume to 0, so Music keeps its name.
        set => sounds.EffectVolume = value ? 0 : 1;
    }

    public bool MusicMute
    {
        get => sounds.MusicVolume == 0;
        set => sounds.MusicVolume = value ? 0 : 1;
    }

    public void PlaySfx(string key, bool oneShot = true)
    {
        if (!Exists(key) || SfxMute) return;
        // Only a loop is remembered, so StopSfx has no effect on an effect played once.
        if (oneShot) sounds.Play(key);
        else sounds.Loop(loop = key);
    }

    public void StopSfx(string key)
    {
        if (!Exists(key) || key != loop) return;
        sounds.StopLoop();
        loop = null;
    }

    public void PlayMusic() => PlayMusic(LobbyMusic);

    public void PlayMusic(string key)
    {
        if (!Exists(key)) return;
        // A piece dropped while muted isn't stored in Music, so unmuting doesn't start it.
        if (key == Music) logger.W($"Music already playing : {key}");
        else if (!MusicMute) sounds.PlayMusic(Music = key);
    }

    public void StopMusic() => StopMusic(LobbyMusic);

    public void StopMusic(string key)
    {
        if (!Exists(key) || key != Music) return;
        sounds.StopMusic();
        Music = null;
    }

    bool Exists(string key)
    {
        bool known = Library.Names.Contains(key);
        if (!known) logger.W($"Audio configuration for '{key}' not found.");
        return known;
    }
}
