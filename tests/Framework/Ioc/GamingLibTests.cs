/*
 * Starts the whole library as a game would, on a temporary data folder, and checks what has to
 * hold between its services. Table takes the library's bindings and adds two scenes, and each test
 * builds the container, calls GamingLib.Start and steps the stage by hand. One test runs the game
 * twice over the same folder to see what survives, the other checks threads, preferences and the
 * memory used by idle frames.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;
using Quellin.Wiring;

namespace Quellin.Framework.Tests;

public sealed class GamingLibTests : IDisposable
{
    readonly string path = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(path, recursive: true);

    static BindingTable Table(Stage stage, DataFolder folder)
    {
        var table = GamingLib.Bind(stage, folder);
        // Empty nodes are enough here, as the tests look at the names of scenes and not at their
        // content.
        table.AddSingleton<IEnumerable<SceneMeta>>([new("lobby", () => new Node()), new("table", () => new Node())]);
        return table;
    }

    [Fact]
    public void The_game_can_be_started_again_and_keeps_its_device_id()
    {
        var ids = new List<string>();
        // Both rounds use the same path, so the second one finds what the first has stored. Stage,
        // folder and container are made anew in each round.
        for (int run = 0; run < 2; run++)
        {
            using var stage = new Stage();
            Assert.True(DataFolder.TryOpen(path, out var folder));
            // The container is disposed first, then the folder, then the stage, so services can
            // still reach both while they shut down. The folder must be released before the next
            // round opens it.
            using (folder)
            using (var game = Table(stage, folder).Build())
            {
                GamingLib.Start(game);
                var director = game.GetRequiredService<KeltraDirector>();
                director.ChangeScene("table");
                Assert.Equal("table", director.TopScene);
                ids.Add(game.GetRequiredService<BuildInfo>().DeviceUID);
                // A service asked for by key must be an instance of its own. If the key led to the
                // default one, purchases and gifts would share its log or images.
                Assert.NotSame(game.GetRequiredService<IKeltraLogger>(), game.GetRequiredKeyedService<IKeltraLogger>(LogFileType.Iap));
                Assert.NotSame(game.GetRequiredService<IImageRepository>(), game.GetRequiredKeyedService<IImageRepository>("GiftRepository"));
                Assert.IsType<ThrottlingHttpClient>(game.GetRequiredKeyedService<IHttpClient>("Throttling"));
                stage.Run(0.1);
                bool told = false;
                // The listener is added while the game runs, and End has to call it before it
                // returns.
                game.GetRequiredService<IRoutineRunner>().AddOnQuitListener(() => told = true);
                GamingLib.End(game);
                Assert.True(told);
            }
        }
        Assert.True(Guid.TryParse(ids[0], out _));
        Assert.Equal(ids[0], ids[1]);
    }

    [Fact]
    public void The_makers_libraries_run_in_the_games_frames_and_use_its_preferences()
    {
        using var stage = new Stage();
        Assert.True(DataFolder.TryOpen(path, out var folder));
        using (folder)
        using (var game = Table(stage, folder).Build())
        {
            GamingLib.Start(game);
            Assert.Equal(game.GetRequiredService<BuildInfo>().DeviceUID, DeviceInfo.AndroidId);
            game.GetRequiredService<IPreferences>().SetLong("maker", long.MaxValue);
            // Written through the interface and read through the class, so both must lead to the
            // same store. The largest long would not survive a detour through an int or a double.
            Assert.Equal(long.MaxValue, game.GetRequiredService<Preferences>().GetLong("maker", 0));

            using var main = new EngineThreadDispatcher();
            int place = 0;
            var other = new Thread(() => main.Invoke(() => place = Environment.CurrentManagedThreadId));
            other.Start();
            other.Join();
            // The other thread has finished, but its action has not run: place is still 0, which
            // is no thread's id. The next step runs the action on the test's own thread.
            Assert.Equal(0, place);
            stage.Step(0);
            Assert.Equal(Environment.CurrentManagedThreadId, place);

            stage.Run(2); // until the preferences are saved
            long before = GC.GetAllocatedBytesForCurrentThread();
            // A hundred frames in which nothing happens must not allocate a single byte on this
            // thread, so even one small object per frame fails the test.
            for (int frame = 0; frame < 100; frame++) stage.Step(0.01f);
            Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        }
    }
}
