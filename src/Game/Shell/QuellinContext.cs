/*
 * The constructor collects the bindings of the features, builds the services from them and starts
 * the game in a fixed order: app model, library, start signal, services, first scene. Bind is
 * static and starts nothing, so the table can also be made without a running game. Dispose ends
 * the library first and disposes the services last.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Creates the whole game on a stage, and disposes it.</summary>
public sealed class QuellinContext : IDisposable
{
    readonly Stage stage;
    readonly ServiceProvider services;

    /// <param name="change">Changes the bindings, for example in tests that replace a service.</param>
    public QuellinContext(Stage stage, DataFolder folder, GameServer server, Action<BindingTable>? change = null)
    {
        this.stage = stage;
        var bindings = Bind(stage, folder, server);
        // Has to come before Build, which turns the table into the service provider.
        change?.Invoke(bindings);
        services = bindings.Build();
        Get<AppModel>(); // selects the server to start
        GamingLib.Start(services);
        Get<StartAppSignal>().Dispatch();
        Get<BindingTable>().StartServices(services);
        Get<KeltraDirector>().ChangeScene(QuellinScenes.IntroScene);
    }

    /// <summary>Creates the bindings of all features.</summary>
    public static BindingTable Bind(Stage stage, DataFolder folder, GameServer server)
    {
        var bindings = GamingLib.Bind(stage, folder);
        bindings.AddSingleton(server);
        // The factory runs only when the list is requested from the built services, so it also
        // finds the scenes that the features bind further down. AnyKey gathers them whatever their
        // names are.
        bindings.AddSingleton<IEnumerable<SceneMeta>>(services => [.. services.GetKeyedServices<SceneMeta>(KeyedService.AnyKey)]);
        bindings.AddSignals(typeof(QuellinContext).Assembly);
        ShellBindings.Bind(bindings);
        SessionBindings.Bind(bindings);
        ScreenBindings.Bind(bindings);
        LobbyBindings.Bind(bindings);
        TableBindings.Bind(bindings);
        BonusBindings.Bind(bindings);
        Leaders.Bind(bindings);
        PracticeBindings.Bind(bindings);
        FriendsBindings.Bind(bindings);
        InboxBindings.Bind(bindings);
        ChatBindings.Bind(bindings);
        GiftBindings.Bind(bindings);
        ShopBindings.Bind(bindings);
        TreasureHuntBindings.Bind(bindings);
        TutorialBindings.Bind(bindings);
        TrackingBindings.Bind(bindings);
        return bindings;
    }

    /// <summary>
    /// Throws if T has no binding.
    /// </summary>
    public T Get<T>() where T : notnull => services.GetRequiredService<T>();

    /// <summary>Also disposes the stage.</summary>
    public void Dispose()
    {
        // The library still receives the services here, so they can't be disposed before this
        // call.
        GamingLib.End(services);
        stage.Dispose();
        services.Dispose();
    }
}

/// <summary>
/// A scene's name is both the key of its binding and a part of its SceneMeta. The node is passed on
/// as a function, so binding a scene doesn't create it.
/// </summary>
static class SceneRows
{
    /// <summary>Binds a scene to its name.</summary>
    public static void Scene(this BindingTable bindings, string name, Func<IServiceProvider, Node> make) =>
        bindings.AddKeyedSingleton(name, (services, _) => new SceneMeta(name, () => make(services)));
}
