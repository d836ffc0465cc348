/*
 * Finds signal listeners that outlive their screens by opening and closing the game's scenes,
 * panels and popups twice and comparing the listener counts. The first round lets listeners that
 * are added at first use settle; the second must leave the counts as they were. OpenAll walks
 * through the scenes and then builds each concrete popup type by reflection. Make supplies the
 * constructor arguments, recursively, from the game's services or as empty values.
 */
using System.Linq.Expressions;
using System.Reflection;
using Quellin.Wiring;

namespace Quellin.Game.Tests;

public class ListenerTests
{
    [Fact]
    public async Task Closed_screens_leave_no_signal_listeners_behind()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.SignIn();
        game.Get<Preferences>().SetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.LOGOUT); // otherwise the intro would sign in automatically
        game.Get<UserModel>().ResetDailyBonus(); // otherwise the wheel would open again in each lobby
        await OpenAll(game); // some listeners are added at the first use
        var before = Count(game);
        await OpenAll(game);
        Assert.Equal(before, Count(game));
    }

    /// <summary>
    /// Counts are keyed by the signal's type name, so a failed comparison names the leaking signal.
    /// ToDictionary throws if two signals share a name.
    /// </summary>
    static Dictionary<string, int> Count(Client game) =>
        game.Get<BindingTable>().Signals(game.Get<IServiceProvider>()).ToDictionary(signal => signal.GetType().Name, signal => signal.ListenerCount);

    static async Task OpenAll(Client game)
    {
        // The lobby is appended as the last scene, so the popups built afterwards open there. Its
        // factory may return null because this loop reads just the scene's name.
        foreach (var scene in game.Get<IEnumerable<SceneMeta>>().Append(new(QuellinScenes.LobbyScene, () => null!)))
        {
            game.Get<KeltraDirector>().ChangeScene(scene.Scene, loadingType: KeltraDirector.LoadingType.None);
            await game.Run(1);
            Assert.Equal(scene.Scene, game.Scene);
            // ToArray takes a copy, since opening and closing may change the tree that is being
            // searched.
            foreach (var panel in game.Stage.Root.FindAll<Panel>().ToArray())
            {
                if (panel.Gone) continue; // the wheel of the daily bonus ends when another panel opens
                if (panel is ClassicRoomController rooms) rooms.Show(game.Get<LobbyModel>(), game.Get<UserModel>().user, game.Find<FancyCarouselItem>()!);
                else panel.Open();
                await game.Run(0.5);
                panel.Close();
            }
            foreach (var popup in game.Stage.Root.FindAll<Popup>().ToArray()) await Open(game, popup);
        }
        // Abstract popups cannot be constructed and are skipped; their concrete subclasses are
        // found by themselves.
        foreach (var type in typeof(QuellinContext).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Popup)) && !type.IsAbstract) await Open(game, (Popup)Make(type, game));
        game.Get<DisplayConnectionErrorPopupSignal>().Dispatch(ConnectionErrorPopup.PopupType.Default);
        game.Get<ServerReleaseNotificationSignal>().Dispatch(game.Get<INetworkService>().ServerReleaseNotification = new());
        // The two signals above open their popups themselves, so these are dismissed here. The
        // game runs a second after each attempt, and the loop ends when the manager counts no more
        // popups.
        for (var popups = game.Get<PopupManager>(); popups.PopupCount > 0; await game.Run(1)) game.Find<Popup>()?.Dismiss();
    }

    static async Task Open(Client game, Popup popup)
    {
        popup.Show(game.Get<PopupManager>());
        await game.Run(1);
        popup.Dismiss();
        await game.Run(1);
    }

    /// <summary>Services come from the game; all other arguments are as empty as possible.</summary>
    static object Make(Type type, Client game)
    {
        // The order of the cases matters: a registered service wins over an empty list, a made-up
        // delegate or a new object. An interface such as IEnumerable<T> without a service gets an
        // empty array of T.
        if (type == typeof(string)) return "";
        if (game.Get<IServiceProvider>().GetService(type) is { } service) return service;
        if (type.IsInterface && type.IsGenericType) return Array.CreateInstance(type.GetGenericArguments()[0], 0);
        if (type.IsSubclassOf(typeof(Delegate)))
        {
            var call = type.GetMethod("Invoke")!;
            var parameters = call.GetParameters().Select(each => Expression.Parameter(each.ParameterType));
            // The answer is made once, while the delegate is built, so each call returns the same
            // value. A Func<int>, for example, answers 0.
            Expression answer = call.ReturnType == typeof(void) ? Expression.Empty() : Expression.Constant(Make(call.ReturnType, game), call.ReturnType);
            return Expression.Lambda(type, answer, parameters).Compile();
        }
        // The constructor with the fewest parameters keeps the recursion short. One that takes its
        // own type would make Make call itself without end.
        var constructor = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(each => each.GetParameters().All(parameter => parameter.ParameterType != type)) // without the copy constructors of records
            .MinBy(each => each.GetParameters().Length);
        // Value types such as int or bool declare no constructor, so the activator provides their
        // default.
        if (constructor == null) return Activator.CreateInstance(type)!;
        return constructor.Invoke([.. constructor.GetParameters().Select(each => Make(each.ParameterType, game))]);
    }
}
