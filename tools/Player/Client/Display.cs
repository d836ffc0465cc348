using Quellin.Engine;
using Quellin.Gallery;
using SDL;
using SkiaSharp;

namespace Quellin.Player;

/// <summary>
/// Shows the game in a real window, and draws the same pictures directly in another one for comparison. Other load on the machine affects both.
/// </summary>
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
        window = new(stage, "Quellin", Width, Height); // created last, so that it is on top
        windowContext = new();
    }

    /// <summary>Frames in which nothing was drawn aren't measured.</summary>
    public FrameMeter Frames { get; } = new();

    public FrameMeter BareFrames { get; } = new();

    /// <summary>Runs as many frames as the player would see in this time.</summary>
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
        if (window.Draws == draws || stage.Changed) return; // the stage has changed since the window was drawn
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
