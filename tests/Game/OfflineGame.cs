using Microsoft.Extensions.DependencyInjection;
using Quellin.Controls;
using SkiaSharp;

namespace Quellin.Game.Tests;

/// <summary>The game's real bindings on a stage without a window and without a server, for tests of single parts.</summary>
class OfflineGame : IDisposable
{
    readonly string path = Directory.CreateTempSubdirectory("quellin-").FullName;
    readonly DataFolder folder;
    readonly ServiceProvider game;

    public OfflineGame(GameServer? server = null)
    {
        Assert.True(DataFolder.TryOpen(path, out var opened));
        folder = opened;
        game = QuellinContext.Bind(Stage, folder, server ?? new(new ServerAddress(new("http://127.0.0.1"), ""))).Build();
        GamingLib.Start(game);
    }

    public Stage Stage { get; } = new();
    public GameModel Model => Get<GameModel>();

    public T Get<T>() where T : notnull => game.GetRequiredService<T>();

    /// <summary>Adds a part of a screen to the stage.</summary>
    public T Show<T>() where T : Node => Get<Layers>().Scenes.Add(Get<T>());

    public void Tap(Node node) => Tap(node.Middle);

    public void Tap(SKPoint point)
    {
        Stage.Press(point);
        Stage.Release(point);
    }

    /// <summary>Clicks the button with this text.</summary>
    public void Press(string words)
    {
        var button = All<Button>().FirstOrDefault(button => button.Text == words);
        Assert.NotNull(button);
        Assert.Same(button, Stage.At(button.Middle));
        Tap(button);
    }

    public void Run(double seconds)
    {
        for (double end = Stage.Time + seconds - 0.001; Stage.Time < end;) Stage.Step(0.02f);
    }

    /// <summary>All active nodes of this type.</summary>
    public IEnumerable<T> All<T>() where T : Node => Stage.Root.FindAll<T>(node => node.Awake);

    public void Dispose()
    {
        GamingLib.End(game);
        Stage.Dispose();
        game.Dispose();
        folder.Dispose();
        Directory.Delete(path, recursive: true);
    }
}
