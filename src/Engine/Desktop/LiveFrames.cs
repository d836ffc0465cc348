using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quellin.Engine;

/// <summary>
/// Asks for frames while the player moves or resizes the window. Windows and macOS return from the polling of events only when he lets go,
/// but watchers are called meanwhile.
/// </summary>
sealed unsafe class LiveFrames : IDisposable
{
    readonly Action frame;
    GCHandle<LiveFrames> self;

    public LiveFrames(Action frame)
    {
        this.frame = frame;
        self = new(this);
        SDL_AddEventWatch(&Watch, GCHandle<LiveFrames>.ToIntPtr(self));
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle<LiveFrames>.ToIntPtr(self));
        self.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Watch(nint self, SDL_Event* happened)
    {
        bool isLive = happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 == 1;
        if (isLive) GCHandle<LiveFrames>.FromIntPtr(self).Target.frame();
        return true;
    }
}
