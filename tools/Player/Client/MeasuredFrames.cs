using Quellin.Engine;

namespace Quellin.Player;

/// <summary>Measures a client's frames, in a real window if one is open. Otherwise only every thousandth frame is drawn.</summary>
sealed class MeasuredFrames(Client client) : FrameRunner
{
    readonly FrameMeter frames = new();
    Display? display;

    public FrameMeter Meter => display?.Frames ?? frames;

    /// <summary>The same pictures drawn directly. Null if there is no window.</summary>
    public FrameMeter? BareMeter => display?.BareFrames;

    /// <summary>Opens a window until the game is closed. From then on the client may only be used by this thread.</summary>
    public void OpenWindow() => display ??= new(client.Stage);

    /// <summary>Draws the current frame, unless a window does it.</summary>
    public void DrawWithoutWindow()
    {
        if (display == null) client.Draw().Dispose();
    }

    public override void Step(Stage stage, float seconds)
    {
        if (display != null)
        {
            display.Step(seconds);
            return;
        }
        frames.Measure(() => stage.Step(seconds));
        if (frames.Count % 1000 == 0) DrawWithoutWindow();
    }

    public override void Act(Action input) => Meter.Add(input);

    public override void Stop()
    {
        display?.Dispose();
        display = null;
    }
}
