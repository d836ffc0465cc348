using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>All that the game is made of. Each feature has its own rows.</summary>
public static class QuellinContext
{
    /// <summary>Builds the game on the stage and opens its first scene. Disposing what it gives ends the game.</summary>
    public static ServiceProvider Start(Stage stage, DataFolder folder, GameServer server)
    {
        var game = Bind(stage, folder, server).Build();
        GamingLib.Start(game);
        game.GetRequiredService<StartAppSignal>().Dispatch();
        game.GetRequiredService<ResponseFactory>();
        game.GetRequiredService<QuellinRoot>();
        game.GetRequiredService<KeltraDirector>().ChangeScene(QuellinScenes.IntroScene);
        return game;
    }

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

    /// <summary>Binds a scene under its name.</summary>
    public static void Scene(this BindingTable table, string name, Func<Node> make) =>
        table.AddKeyedSingleton(name, new SceneMeta(name, make));
}
