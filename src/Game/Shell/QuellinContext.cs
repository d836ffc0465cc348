using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>All that the game is made of, on one stage, from the first scene to the end.</summary>
public sealed class QuellinContext : IDisposable
{
    readonly Stage stage;
    readonly ServiceProvider game;

    public QuellinContext(Stage stage, DataFolder folder, GameServer server)
    {
        this.stage = stage;
        game = Bind(stage, folder, server).Build();
        Get<AppModel>(); // knows which server to start
        GamingLib.Start(game);
        Get<StartAppSignal>().Dispatch();
        Get<ResponseFactory>();
        Get<AppPauseResumeTracker>();
        Get<QuellinRoot>();
        Get<FacebookPopupLogic>();
        Get<Announcements>();
        if (BuildInfo.BuildType != BuildType.PRODUCTION) Get<DeveloperTools>();
        Get<KeltraDirector>().ChangeScene(QuellinScenes.IntroScene);
    }

    /// <summary>Each feature has its own rows.</summary>
    public static BindingTable Bind(Stage stage, DataFolder folder, GameServer server)
    {
        var table = GamingLib.Bind(stage, folder);
        table.AddSingleton(server);
        table.AddSingleton<IEnumerable<SceneMeta>>(game => [.. game.GetKeyedServices<SceneMeta>(KeyedService.AnyKey)]);
        ShellBindings.Bind(table);
        SessionBindings.Bind(table);
        ScreenBindings.Bind(table);
        LobbyBindings.Bind(table);
        TableBindings.Bind(table);
        PracticeBindings.Bind(table);
        return table;
    }

    public T Get<T>() where T : notnull => game.GetRequiredService<T>();

    /// <summary>Ends the stage, too.</summary>
    public void Dispose()
    {
        GamingLib.End(game);
        stage.Dispose();
        game.Dispose();
    }
}

static class SceneRows
{
    /// <summary>Binds a scene under its name.</summary>
    public static void Scene(this BindingTable table, string name, Func<IServiceProvider, Node> make) =>
        table.AddKeyedSingleton(name, (game, _) => new SceneMeta(name, () => make(game)));
}
