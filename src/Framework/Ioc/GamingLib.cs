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

/// <summary>The library's rows of the binding table.</summary>
public static class GamingLib
{
    /// <summary>A table to which the game adds its own rows.</summary>
    public static BindingTable Bind(Stage stage, DataFolder folder)
    {
        var logger = new KeltraLogger();
        var table = new BindingTable((where, fault) => logger.E(where, fault));
        table.AddSingleton(stage);
        table.AddSingleton(stage.Clock);
        table.AddSingleton(folder);
        table.AddSingleton<IKeltraLogger>(_ => logger); // made here, ended with the game
        table.AddKeyedSingleton<IKeltraLogger, KeltraLogger>(LogFileType.Iap);
        if (BuildInfo.BuildType != BuildType.PRODUCTION) table.AddSingleton<SignalMonitor>();
        BindComputer(table);
        BindNetwork(table);
        BindScreens(table);
        return table;
    }

    /// <summary>Wakes those whom nobody asks for.</summary>
    public static void Start(IServiceProvider game)
    {
        DeviceInfo.InitializeWithCustomImplementation(game.GetRequiredService<DeviceInfoBase>());
        game.GetRequiredService<ViewBinder>();
        game.GetRequiredService<BackButton>();
        game.GetRequiredService<AppFreezeLogger>();
        game.GetRequiredService<SwipeBroadcaster>();
        var stage = game.GetRequiredService<Stage>();
        stage.FrameStarted += game.GetRequiredService<ITaskService>().Tick;
        MainLoop.Current = new(stage.Clock);
        stage.FrameStarted += MainLoop.Current.Step;
        var audio = game.GetRequiredService<IAudioManager>();
        stage.Created += node =>
        {
            if (node is Control control) control.Pressed += () => audio.PlaySfx(control.Sound);
        };
    }

    /// <summary>Tells those who asked for it that the game ends, while everything still stands.</summary>
    public static void End(IServiceProvider game) => game.GetRequiredService<RoutineRunner>().Quit();

    static void BindComputer(BindingTable table)
    {
        table.AddSingleton<Preferences>();
        table.AddSingleton<IPreferencesStore, PreferencesStore>();
        table.AddSingleton<IPreferences, EnginePreferences>();
        table.AddSingleton<DeviceIdManager>();
        table.AddSingleton(MakeDevice);
        table.AddSingleton<BuildInfo>();
        table.AddSingleton(game => new Sounds(game.GetRequiredService<Stage>(), Library.Make));
        table.AddSingleton<IAudioManager, AudioManager>();
        table.AddSingleton<RoutineRunner>();
        table.AddSingleton<IRoutineRunner>(game => game.GetRequiredService<RoutineRunner>());
        table.AddSingleton<IEngineTime, EngineTime>();
        table.AddSingleton<AppFreezeLogger>();
    }

    static void BindNetwork(BindingTable table)
    {
        table.AddSingleton<Errands>();
        table.AddSingleton<ITaskService, TaskService>();
        table.AddSingleton<IHttpClient, WWWHttpClient>();
        table.AddKeyedSingleton<IHttpClient, ThrottlingHttpClient>("Throttling");
        table.AddSingleton<ISocket, TCPSocket>();
        table.AddSingleton<ThrottleService>();
        table.AddSingleton<INetworkService, NetworkService>();
        table.On<SocketStateChangeSignal>();
        table.On<SocketDisconnectedSignal>();
        table.On<ResponseReceivedSignal>();
        table.AddSingleton<WaitingTools>();
        table.AddSingleton<IImageRepository>(game => MakeImages(game, "cache", files: 200, images: 100));
        table.AddKeyedSingleton<IImageRepository>("GiftRepository", (game, _) => MakeImages(game, "gift", files: 150, images: 150));
        table.AddSingleton<TextureRequestClient>();
    }

    static void BindScreens(BindingTable table)
    {
        table.AddSingleton<Layers>();
        table.AddSingleton<SceneEventBinder>();
        table.AddSingleton<ViewBinder>();
        table.AddSingleton<KeltraDirector>();
        table.AddSingleton<PopupManager>();
        table.AddSingleton<Panels>();
        table.AddSingleton<LoadingWidgetService>();
        table.AddSingleton<BackButton>();
        table.On<BackButtonSignal>();
        table.AddSingleton<SwipeBroadcaster>();
        table.On<SwipeDetectedSignal>();
        table.AddSingleton<ScreenshotUtil>();
    }

    static ImageRepository MakeImages(IServiceProvider game, string folder, int files, int images)
    {
        var disk = new DiskCache(game.GetRequiredService<DataFolder>().Path(folder), files, game.GetRequiredService<TimeProvider>());
        return ActivatorUtilities.CreateInstance<ImageRepository>(game, disk, images);
    }

    static DeviceInfoBase MakeDevice(IServiceProvider game) => new DeviceInfoDesktop(game.GetRequiredService<DataFolder>().Path(""),
        game.GetRequiredService<DeviceIdManager>().GetDeviceId(), Computer.Locale, () => Computer.Display);
}
