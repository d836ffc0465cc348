/*
 * Loads the stored choices, asks the experiments service for the current player's variant, and
 * starts the advertising and attribution services with the result. An answer updates the stored
 * choices through CcpaManager; a failure or timeout falls back on what is already stored. All
 * three outcomes end in ConfigureServices, which releases the step.
 */
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Finds out whether the data of this computer's players may be shared, before any is sent. A failure doesn't stop the login.
/// </summary>
public sealed class CheckCcpaStatusCommand(LoginSettings settings, LoginTools tools, IExperimentsVaroService experiments, HalvexModel halvex, CcpaManager ccpa,
    IFacebookService facebook, IAttributionService attribution, IAdsService ads) : LoginStep(settings, tools)
{
    public override void Execute()
    {
        Logger.I("[CheckCcpaStatusCommand] Command executing...");
        Begin();
        ccpa.LoadStatuses();
        // The listeners are added before the request, so that an answer can't arrive unheard.
        Listen(experiments.OnUpdate, OnUpdate);
        Listen(experiments.OnFail, OnFail);
        experiments.GetExperiment(VaroExperiments.CcpaAllGames);
    }

    protected override void CommandTimeouted()
    {
        Logger.E("[CheckCcpaStatusCommand] Command timed out.");
        ConfigureServices(ccpa.MayShare);
    }

    void OnUpdate()
    {
        // An update only means that the query succeeded; this one experiment may still have come
        // without a variant. An experiment missing from the answer isn't a failure: its variant is
        // null, which is stored as not opted out.
        if (experiments.HasFailed(VaroExperiments.CcpaAllGames))
        {
            OnFail();
            return;
        }
        string? variant = experiments.GetVariantForExperiment(VaroExperiments.CcpaAllGames);
        Logger.I($"[CheckCcpaStatusCommand] Status loaded -> {variant}");
        // The result can be false even if this player hasn't opted out, because another player
        // stored on this computer may have.
        ConfigureServices(ccpa.CheckCcpaDeviceOptedIn(halvex.Hvid, variant));
    }

    void OnFail()
    {
        Logger.I("[CheckCcpaStatusCommand] Failed.");
        ConfigureServices(ccpa.MayShare);
    }

    void ConfigureServices(bool optedIn)
    {
        facebook.SetDataProcessingOptions(optedIn);
        var environment = BuildInfo.BuildType == BuildType.PRODUCTION ? AttributionEnvironment.Production : AttributionEnvironment.Sandbox;
        attribution.Start(AttributionConstants.KEY, environment, stopTracking: !optedIn);
        ads.Start(optedIn);
        Release();
    }
}
