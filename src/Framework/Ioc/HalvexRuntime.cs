using Quellin.Engine;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Framework;

/// <summary>
/// The Halvex library has one main loop and one device per process. If several games run in one process, as in tests, each must call
/// <see cref="MakeCurrent"/> before it uses the library.
/// </summary>
public sealed class HalvexRuntime
{
    readonly DeviceInfoBase device;
    readonly MainLoop loop;

    public HalvexRuntime(Stage stage, DeviceInfoBase device, PendingWork pendingWork, IKeltraLogger logger)
    {
        this.device = device;
        loop = new(stage.Clock) { Appender = new HalvexAppender(logger) };
        loop.WorkStarted += work => pendingWork.Add(work);
        Config.RegisterAppender("game", new MainLoopAppender());
        Config.Current = new([$"|enable|{(BuildInfo.BuildType == BuildType.PRODUCTION ? "Error" : "Info")}|.*|game"]);
    }

    public void MakeCurrent()
    {
        if (MainLoop.Current == loop) return;
        MainLoop.Current = loop;
        DeviceInfo.InitializeWithCustomImplementation(device);
    }

    public void Step()
    {
        MakeCurrent();
        loop.Step();
    }
}
