namespace Quellin.Framework;

/// <summary>Plays sounds by their names. What is asked for while its family is mute is dropped, and never comes later.</summary>
public interface IAudioManager
{
    bool SfxMute { get; set; }
    bool MusicMute { get; set; }

    /// <summary>The piece that plays, if any.</summary>
    string? Music { get; }

    /// <param name="oneShot">Once, above whatever plays; otherwise again and again until <see cref="StopSfx"/>.</param>
    void PlaySfx(string key, bool oneShot = true);

    void StopSfx(string key);

    /// <summary>The lobby's music.</summary>
    void PlayMusic();

    /// <summary>Takes the place of whatever plays. The piece that plays already goes on.</summary>
    void PlayMusic(string key);

    void StopMusic();

    /// <summary>Only if it is this piece that plays.</summary>
    void StopMusic(string key);
}
