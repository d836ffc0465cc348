/*
 * Stands in for the logger and the audio manager where a page must hand one over. Calls do
 * nothing, reads give null or an empty text, and the two mute flags are the state it holds.
 */
using Quellin.Framework;

namespace Quellin.Gallery;

/// <summary>Pages need no log and no sound.</summary>
sealed class Silence : IKeltraLogger, IAudioManager
{
    /// <summary>
    /// Empty accessors drop the subscriber, so no handler is kept or called.
    /// </summary>
    public event Action<string>? LogListener { add { } remove { } }
    public event Action<Exception>? FaultListener { add { } remove { } }

    public bool SfxMute { get; set; }
    public bool MusicMute { get; set; }
    public string? Music => null;

    public void Initialize(LoggerConfig config) { }
    public void D(string log) { }
    public void I(string? log, Exception? e = null) { }
    public void W(string? log, Exception? e = null) { }
    public void E(string? log, Exception? e = null) { }
    public void EnableConsoleLogs() { }
    public void EnableNativeLogs() { }
    public string ReadLogs() => "";

    public void PlaySfx(string key, bool oneShot = true) { }
    public void StopSfx(string key) { }
    public void PlayMusic() { }
    public void PlayMusic(string key) { }
    public void StopMusic() { }
    public void StopMusic(string key) { }
}
