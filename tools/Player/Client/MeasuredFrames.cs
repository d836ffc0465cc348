using Quellin.Engine;

namespace Quellin.Player;

/// <summary>Measures a client's frames, in a real window if one is open. Without it every thousandth is drawn, too.</summary>
sealed class MeasuredFrames(Client client) : FrameRunner
{
    readonly FrameMeter frames = new();
    Display? display;

    public FrameMeter Meter => display?.Frames ?? frames;

    /// <summary>The same pictures by bare calls, if there is a window.</summary>
    public FrameMeter? BareMeter => display?.BareFrames;

    /// <summary>Opens a window, until the game is closed. All that happens to the client has to stay on one thread from now on.</summary>
    public void OpenWindow() => display ??= new(client.Stage);

    /// <summary>Draws this frame, if there is no window to do that.</summary>
    public void Look()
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
        if (frames.Count % 1000 == 0) Look();
    }

    public override void Act(Action input) => Meter.Add(input);

    public override void Stop()
    {
        display?.Dispose();
        display = null;
    }
}
