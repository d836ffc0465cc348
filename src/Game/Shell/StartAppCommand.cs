/*
 * Sets up logging, billing and tracking when the app starts. The logger comes first, so that it is
 * ready for messages from the later steps.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class StartAppCommand(DataFolder folder, TimeProvider clock, HalvexPackageProvider halvex, IHTrackManager track, IBillingLibraryHelper billing,
    IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        bool isProduction = BuildInfo.BuildType == BuildType.PRODUCTION;
        logger.Initialize(new()
        {
            Path = folder.Path(""),
            LogPrefix = "quellin-",
            RotationThreshold = 7,
            MaxArchiveFiles = 100,
            IsProductionMode = isProduction,
            TimeProvider = clock,
        });
        logger.EnableNativeLogs();
        // Console output is left out of production builds; the log files are set up in both cases.
        if (!isProduction) logger.EnableConsoleLogs();
        billing.ConfigureHelper();
        halvex.Initialize();
        track.Initialize();
    }
}
