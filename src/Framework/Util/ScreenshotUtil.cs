using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Takes pictures of the whole window.</summary>
public sealed class ScreenshotUtil(Stage stage, IRoutineRunner runner)
{
    public const int DEFAULT_SCREENSHOT_SIZE = 1280;

    /// <summary>When this frame has ended. Whoever gets the picture owns it.</summary>
    /// <param name="maxSize">Pixels of the longer side, at most.</param>
    public void TakeScreenshot(Action<SharedImage> callback, int maxSize = DEFAULT_SCREENSHOT_SIZE)
    {
        runner.startRoutine(Take());

        IEnumerator<Wait> Take()
        {
            yield return Wait.FrameEnd;
            callback(stage.Capture(maxSize));
        }
    }
}
