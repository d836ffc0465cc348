namespace Quellin.Framework;

/// <summary>Plays sounds by name. Sounds that are requested while they are muted are dropped.</summary>
public interface IAudioManager
{
    bool SfxMute { get; set; }
    bool MusicMute { get; set; }

    /// <summary>The piece that is playing, if any.</summary>
    string? Music { get; }

    /// <param name="oneShot">Plays the effect once, together with others; otherwise it is repeated until <see cref="StopSfx"/>.</param>
    void PlaySfx(string key, bool oneShot = true);

    void StopSfx(string key);

    /// <summary>Plays the lobby's music.</summary>
    void PlayMusic();

    /// <summary>Replaces the current piece, unless it is the same.</summary>
    void PlayMusic(string key);

    /// <summary>Stops the lobby's music, but no other piece.</summary>
    void StopMusic();

    /// <summary>Stops the music only if this piece is playing.</summary>
    void StopMusic(string key);
}
