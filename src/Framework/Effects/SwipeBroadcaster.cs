using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework;

public enum SwipeDirection { Left = 1, Right = 2, Up = 4, Down = 16 }

/// <summary>The pointer was dragged over the upper half of the window, which closes panels and banners there.</summary>
public sealed class SwipeDetectedSignal : Signal<SwipeDirection>;

public sealed class SwipeBroadcaster
{
    const float MinLength = 60;

    readonly Pointer pointer;
    readonly SwipeDetectedSignal swipe;
    bool reported; // whether the signal was sent for the current press

    public SwipeBroadcaster(Stage stage, SwipeDetectedSignal swipe)
    {
        pointer = stage.Pointer;
        this.swipe = swipe;
        stage.FrameStarted += CheckPointer;
    }

    void CheckPointer()
    {
        var way = pointer.Point - pointer.PressedAt;
        bool swipes = pointer.Down && pointer.PressedAt.Y < Stage.Height / 2 && way.Length >= MinLength;
        if (swipes && !reported) swipe.Dispatch(DirectionOf(way.X, way.Y));
        reported = swipes || reported && pointer.Down;
    }

    static SwipeDirection DirectionOf(float right, float down) => MathF.Abs(right) > MathF.Abs(down)
        ? right > 0 ? SwipeDirection.Right : SwipeDirection.Left
        : down > 0 ? SwipeDirection.Down : SwipeDirection.Up;
}
