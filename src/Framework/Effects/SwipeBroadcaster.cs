using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework;

public enum SwipeDirection { Left = 1, Right = 2, Up = 4, Down = 16 }

/// <summary>The pointer was drawn over the upper half of the window: sheets and banners up there go by it.</summary>
public sealed class SwipeDetectedSignal : Signal<SwipeDirection>;

public sealed class SwipeBroadcaster
{
    const float Shortest = 60;

    readonly Pointer pointer;
    readonly SwipeDetectedSignal swipe;
    bool told; // of this press

    public SwipeBroadcaster(Stage stage, SwipeDetectedSignal swipe)
    {
        (pointer, this.swipe) = (stage.Pointer, swipe);
        stage.FrameStarted += Look;
    }

    void Look()
    {
        var way = pointer.Point - pointer.PressedAt;
        bool swipes = pointer.Down && pointer.PressedAt.Y < Stage.Height / 2 && way.Length >= Shortest;
        if (swipes && !told) swipe.Dispatch(DirectionOf(way.X, way.Y));
        told = swipes || told && pointer.Down;
    }

    static SwipeDirection DirectionOf(float right, float down) => MathF.Abs(right) > MathF.Abs(down)
        ? right > 0 ? SwipeDirection.Right : SwipeDirection.Left
        : down > 0 ? SwipeDirection.Down : SwipeDirection.Up;
}
