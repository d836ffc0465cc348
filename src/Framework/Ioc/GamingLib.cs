/*
 * Sets up the services of a game and controls when they start and stop. Bind fills a table of
 * singletons; those not handed over ready-made are created when first requested. Start takes the
 * provider built from that table, creates what must run from the beginning and hooks it to the
 * stage's frames and new nodes. End has to come before the provider is disposed, as it still needs
 * the RoutineRunner.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework.Tasks;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;
using Quellin.Protocol;
using Quellin.Sound;
using Quellin.Wiring;

namespace Quellin.Framework;

/// <summary>Registers the framework's services.</summary>
public static class GamingLib
{
    /// <summary>Creates a table to which the game adds its own services.</summary>
    public static BindingTable Bind(Stage stage, DataFolder folder)
    {
        var logger = new KeltraLogger();
        var bindings = new BindingTable((where, fault) => logger.E(where, fault));
        // The container doesn't dispose ready-made objects such as these three; they stay the
        // caller's.
        bindings.AddSingleton(stage);
        bindings.AddSingleton(stage.Clock);
        bindings.AddSingleton(folder);
        bindings.AddSingleton<IKeltraLogger>(_ => logger); // a factory, so that the container disposes the logger
        bindings.AddKeyedSingleton<IKeltraLogger, KeltraLogger>(LogFileType.Iap);
        if (BuildInfo.BuildType != BuildType.PRODUCTION) bindings.AddSingleton<SignalMonitor>();
        bindings.AddSignals(typeof(GamingLib).Assembly);
        BindComputer(bindings);
        BindNetwork(bindings);
        BindScreens(bindings);
        return bindings;
    }

    /// <summary>Creates the services that nothing depends on, so that they start listening.</summary>
    public static void Start(IServiceProvider services)
    {
        var halvex = services.GetRequiredService<HalvexRuntime>();
        // Must precede the services below, whose constructors may already use the library's
        // current loop and device.
        halvex.MakeCurrent();
        services.GetRequiredService<ViewBinder>();
        services.GetRequiredService<BackButton>();
        services.GetRequiredService<AppFreezeLogger>();
        services.GetRequiredService<SwipeBroadcaster>();
        var stage = services.GetRequiredService<Stage>();
        // Handlers run in the order in which they are added, so in each frame the tasks tick
        // before the Halvex loop steps.
        stage.FrameStarted += services.GetRequiredService<ITaskService>().Tick;
        stage.FrameStarted += halvex.Step;
        var audio = services.GetRequiredService<IAudioManager>();
        var logger = services.GetRequiredService<IKeltraLogger>();
        // Reaches only nodes created from now on, so Start must run before the first screen is
        // built.
        stage.Created += node =>
        {
            if (node is Control control) control.Pressed += () => OnPressed(control, audio, logger);
        };
    }

    static void OnPressed(Control control, IAudioManager audio, IKeltraLogger logger)
    {
        logger.I($"{control} pressed.");
        if (control.Sound != "") audio.PlaySfx(control.Sound);
    }

    /// <summary>Notifies the listeners for the end of the game while all services still work.</summary>
    public static void End(IServiceProvider services) => services.GetRequiredService<RoutineRunner>().Quit();

    static void BindComputer(BindingTable bindings)
    {
        bindings.AddSingleton<Preferences>();
        bindings.AddSingleton<IPreferencesStore, PreferencesStore>();
        bindings.AddSingleton<IPreferences, EnginePreferences>();
        bindings.AddSingleton<IKeltraVendorIdService, KeltraVendorIdService>();
        bindings.AddSingleton<DeviceIdManager>();
        bindings.AddSingleton(MakeDevice);
        bindings.AddSingleton<HalvexRuntime>();
        bindings.AddSingleton<BuildInfo>();
        bindings.AddSingleton(services => new Sounds(services.GetRequiredService<Stage>(), Library.Make));
        bindings.AddSingleton<IAudioManager, AudioManager>();
        bindings.AddSingleton<RoutineRunner>();
        // Leads to the same object as the line above. Registered by type, it would be a second
        // runner, and End would call Quit on one that the services don't use.
        bindings.AddSingleton<IRoutineRunner>(services => services.GetRequiredService<RoutineRunner>());
        bindings.AddSingleton<IEngineTime, EngineTime>();
        bindings.AddSingleton<AppFreezeLogger>();
    }

    static void BindNetwork(BindingTable bindings)
    {
        bindings.AddSingleton<PendingWork>();
        bindings.AddSingleton<ITaskService, TaskService>();
        bindings.AddSingleton<IHttpClient, WWWHttpClient>();
        // Its inner client is the unkeyed one above, so SetTimeout on either affects both. Without
        // the key it would replace that client and depend on itself. The container disposes in
        // reverse order of creation, so the inner client still works while this one sends its last
        // requests.
        bindings.AddKeyedSingleton<IHttpClient, ThrottlingHttpClient>("Throttling");
        bindings.AddSingleton<ISocket, TCPSocket>();
        bindings.AddSingleton<ThrottleService>();
        bindings.AddSingleton<INetworkService, NetworkService>();
        bindings.AddSingleton<WaitingTools>();
        bindings.AddSingleton<IImageRepository>(services => MakeImages(services, "cache", files: 200, images: 100));
        bindings.AddKeyedSingleton<IImageRepository>("GiftRepository", (services, _) => MakeImages(services, "gift", files: 150, images: 150));
        bindings.AddSingleton<TextureRequestClient>();
    }

    static void BindScreens(BindingTable bindings)
    {
        bindings.AddSingleton<Layers>();
        bindings.AddSingleton<SceneEventBinder>();
        bindings.AddSingleton<ViewBinder>();
        bindings.AddSingleton<KeltraDirector>();
        bindings.AddSingleton<PopupManager>();
        bindings.AddSingleton<Panels>();
        bindings.AddSingleton<LoadingWidgetService>();
        bindings.AddSingleton<BackButton>();
        bindings.AddSingleton<SwipeBroadcaster>();
        bindings.AddSingleton<ScreenshotUtil>();
    }

    static ImageRepository MakeImages(IServiceProvider services, string folder, int files, int images)
    {
        // Each repository needs its own folder: Put uses one draft name and deletes the oldest
        // files beyond the limit, here 200 or 150, so two caches in one folder would disturb each
        // other.
        var disk = new DiskCache(services.GetRequiredService<DataFolder>().Path(folder), files, services.GetRequiredService<TimeProvider>());
        // The container supplies the other constructor arguments; these two are matched by type.
        // It doesn't know the disk cache, so ImageRepository disposes it.
        return ActivatorUtilities.CreateInstance<ImageRepository>(services, disk, images);
    }

    /// <summary>
    /// Locale and device id are read once, here; the display is read whenever the device calls the
    /// function.
    /// </summary>
    static DeviceInfoBase MakeDevice(IServiceProvider services) => new DeviceInfoDesktop(services.GetRequiredService<DataFolder>().Path(""),
        services.GetRequiredService<DeviceIdManager>().GetDeviceId(), Computer.Locale, () => Computer.Display);
}
