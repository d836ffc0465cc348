using Quellin.Engine;
using Quellin.Gallery;
using SDL;
using SkiaSharp;

namespace Quellin.Player;

/// <summary>Shows the game in a real window, and each of its pictures by bare calls in another one. What the computer does besides slows both down.</summary>
sealed class Display : IDisposable
{
    const int Width = 1280, Height = 720, Second = 60; // frames

    readonly Stage stage;
    readonly Window window;
    readonly BareWindow bare;
    readonly GlContext windowContext, bareContext;

    public Display(Stage stage)
    {
        this.stage = stage;
        if (!SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new NoDisplayException(SDL3.SDL_GetError());
        bare = new(Width, Height);
        bareContext = new();
        window = new(stage, "Quellin", Width, Height); // last, so that it lies on top
        windowContext = new();
    }

    /// <summary>Only frames that were drawn.</summary>
    public FrameMeter Frames { get; } = new();

    public FrameMeter BareFrames { get; } = new();

    /// <summary>As many frames as a player sees in that time.</summary>
    public void Step(float seconds)
    {
        int frames = (int)MathF.Round(seconds * Second);
        for (int i = 0; i < frames; i++) Show(seconds / frames);
    }

    public void Dispose()
    {
        bare.Dispose();
        windowContext.Use();
        window.Dispose();
    }

    void Show(float seconds)
    {
        int draws = window.Draws;
        windowContext.Use();
        Frames.Measure(() => window.Frame(seconds), () => window.Draws > draws);
        if (window.Draws == draws || stage.Changed) return; // after a late change the stage's picture isn't the window's
        using var picture = Record();
        bareContext.Use();
        BareFrames.Measure(() => bare.Show(picture));
    }

    SKPicture Record()
    {
        using var recorder = new SKPictureRecorder();
        stage.Draw(recorder.BeginRecording(new(0, 0, Width, Height)), new(Width, Height));
        return recorder.EndRecording();
    }
}
