using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Takes pictures of the whole window.</summary>
public sealed class ScreenshotUtil(Stage stage, IRoutineRunner runner)
{
    public const int DEFAULT_SCREENSHOT_SIZE = 1280;

    /// <summary>Takes the picture at the end of the current frame. The callback owns it.</summary>
    /// <param name="maxSize">The maximum length of the longer side in pixels.</param>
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
