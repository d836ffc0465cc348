/*
 * Binds the whole game to a temporary folder and a loopback address, then asks the table which
 * types of the game's assembly have no binding, so that a forgotten command or mediator fails
 * here.
 */
namespace Quellin.Game.Tests;

public sealed class ContextTests : IDisposable
{
    readonly DirectoryInfo place = Directory.CreateTempSubdirectory("quellin-");

    public void Dispose() => place.Delete(recursive: true);

    [Fact]
    public void Every_command_and_mediator_is_bound()
    {
        using var stage = new Stage();
        Assert.True(DataFolder.TryOpen(place.FullName, out var folder));
        // Disposal runs in reverse order: the game first, then this folder, and only afterwards
        // does Dispose delete the directory.
        using var closing = folder;
        var table = QuellinContext.Bind(stage, folder, new(new ServerAddress(new("http://127.0.0.1"), "")));
        using var game = table.Build();
        Type[] leftOut = BuildInfo.BuildType == BuildType.PRODUCTION ? [typeof(TestMediator)] : []; // players don't have the developers' screen
        Assert.Equal(leftOut, table.Unbound(typeof(QuellinContext).Assembly.GetTypes()));
    }
}
