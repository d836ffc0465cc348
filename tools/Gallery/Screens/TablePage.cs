/*
 * Builds the game's services around a page, with a temporary data folder, no sound and four seated
 * players. OnCreate binds, replaces and builds the services and seats the players; OnStart then
 * runs the Play of the derived page, which reaches everything through Get, Scene and Model.
 * OnDestroy takes it apart in reverse. Derived pages can rely on the room, the user and the
 * players in Play, but not in their constructors.
 */
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.DependencyInjection.Extensions;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Look;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Gallery;

/// <summary>A table with four friends, made of the game's own parts but without a server.</summary>
abstract class TablePage(string title) : Page(title)
{
    string path = "";
    DataFolder? folder;
    ServiceProvider? game;

    protected Node Scene => Get<Layers>().Scenes;
    protected GameModel Model => Get<GameModel>();

    protected virtual bool IsSolo => false;

    /// <summary>A service of the game.</summary>
    protected T Get<T>() where T : notnull => game!.GetRequiredService<T>();

    protected abstract IEnumerator<Wait> Play();

    /// <summary>For additional bindings.</summary>
    protected virtual void Extend(BindingTable table) { }

    protected static User Person(int id, string name, long chips, int level) =>
        new() { uid = $"{id}", platform = LoginPlatform.GUEST, first_name = name, chips = chips, level = level };

    protected override void OnCreate()
    {
        // A new folder for each page, so pages don't share saved data or block one another.
        path = Directory.CreateTempSubdirectory("quellin-page-").FullName;
        if (!DataFolder.TryOpen(path, out folder)) throw new IOException($"{path} is taken.");
        var table = QuellinContext.Bind(Stage!, folder, new(new ServerAddress(new("http://localhost/"), "")));
        // Replacing must happen before Build, which fixes the services. These layers belong to the
        // page, so what the game adds to its scenes appears here.
        table.Replace(ServiceDescriptor.Singleton(new Layers(this)));
        table.Replace(ServiceDescriptor.Singleton<IAudioManager>(new Silence()));
        // Comes after the replacements above, so a derived page can override them too.
        Extend(table);
        game = table.Build();
        GamingLib.Start(game);
        Scene.Add(new Drawing((canvas, area) => Felt.Draw(canvas, area, Felt.Colors[0], Stage.Height)), Place.Ground);
        Seat();
    }

    protected override void OnStart() => Run(Play());

    protected override void OnDestroy()
    {
        // The game may be missing if OnCreate failed early. It goes before the folder it was built
        // with, and the folder is released before the directory is deleted.
        if (game != null) GamingLib.End(game);
        game?.Dispose();
        folder?.Dispose();
        Directory.Delete(path, recursive: true);
    }

    void Seat()
    {
        Get<LobbyModel>().SetRooms([new() { roomID = 1, gameType = GameType.Quellin }], level: 24);
        // This object is also players[0] below, so a later change to the user shows at seat 0 as
        // well.
        var user = Get<UserModel>().user;
        user.uid = "10";
        user.first_name = "Marianne";
        user.chips = 128_450;
        user.level = 24;
        user.platform = LoginPlatform.GUEST;
        Model.RoomId = 1;
        Model.isSolo = IsSolo;
        Model.spectators = [];
        // The index is the seat: the user has 0, the others 1 to 3.
        Model.players = [user, Person(15, "Tomasz", 64_200, 19), Person(16, "Amara", 1_500_000, 41), Person(13, "Otto", 212_900, 33)];
    }
}
