/*
 * Starts the music on arrival unless the audio manager already has some, and reports done at once
 * without waiting for it.
 */
using Quellin.Framework;

namespace Quellin.Game;

public sealed class StartMusic(IAudioManager audio) : IArrivalStep
{
    public void Show(Action done)
    {
        if (audio.Music == null) audio.PlayMusic();
        done();
    }
}
