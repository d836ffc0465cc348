using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework.Tests;

public sealed class GamingLibTests : IDisposable
{
    readonly string path = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(path, recursive: true);

    static BindingTable Table(Stage stage, DataFolder folder)
    {
        var table = GamingLib.Bind(stage, folder);
        table.AddSingleton<IEnumerable<SceneMeta>>([new("lobby", () => new Node()), new("table", () => new Node())]);
        return table;
    }

    [Fact]
    public void The_library_starts_and_ends_whole_and_knows_its_computer_again()
    {
        var ids = new List<string>();
        for (int run = 0; run < 2; run++)
        {
            using var stage = new Stage();
            Assert.True(DataFolder.TryOpen(path, out var folder));
            using (folder)
            using (var game = Table(stage, folder).Build())
            {
                GamingLib.Start(game);
                var director = game.GetRequiredService<KeltraDirector>();
                director.ChangeScene("table");
                Assert.Equal("table", director.TopScene);
                ids.Add(game.GetRequiredService<BuildInfo>().DeviceUID);
                Assert.NotSame(game.GetRequiredService<IKeltraLogger>(), game.GetRequiredKeyedService<IKeltraLogger>(LogFileType.Iap));
                Assert.NotSame(game.GetRequiredService<IImageRepository>(), game.GetRequiredKeyedService<IImageRepository>("GiftRepository"));
                Assert.IsType<ThrottlingHttpClient>(game.GetRequiredKeyedService<IHttpClient>("Throttling"));
                stage.Run(0.1);
                bool told = false;
                game.GetRequiredService<IRoutineRunner>().AddOnQuitListener(() => told = true);
                GamingLib.End(game);
                Assert.True(told);
            }
        }
        Assert.True(Guid.TryParse(ids[0], out _));
        Assert.Equal(ids[0], ids[1]);
    }
}
