/*
 * Runs the game offline to check the developers' test scene, which a production build must not
 * show, and the two stored copies of the device id.
 */
namespace Quellin.Game.Tests;

public sealed class DeveloperScreenTests
{
    [Fact]
    public void Only_developers_have_a_test_screen()
    {
        using var game = new OfflineGame();
        var director = game.Get<KeltraDirector>();
        director.ChangeScene(QuellinScenes.SocketTestScene);
        game.Run(3);
        if (BuildInfo.BuildType == BuildType.PRODUCTION)
        {
            Assert.Empty(game.All<TestView>());
            return;
        }
        game.Press("logger");
        game.Press("http");
        // The HTTP error arrives in real time, not in the game's time, so the game is advanced in
        // small steps for up to 20 real seconds.
        Assert.True(SpinWait.SpinUntil(() => { game.Run(0.1); return Log().Contains("http onError"); }, TimeSpan.FromSeconds(20)));
        Assert.Contains("line 9", Log());

        string Log() => game.Get<IKeltraLogger>().ReadLogs();
    }

    [Fact]
    public void The_device_id_is_restored_from_its_second_copy()
    {
        using var game = new OfflineGame();
        var places = game.Get<IKeltraVendorIdService>();
        var ids = game.Get<DeviceIdManager>();
        string id = ids.GetDeviceId();
        // First the file and then the keychain is spoiled, and each time the id must come out
        // unchanged. At the end both copies hold it again.
        places.WriteToFile("-1");
        Assert.Equal(id, ids.GetDeviceId());
        places.WriteToKeychain("");
        Assert.Equal(id, ids.GetDeviceId());
        Assert.Equal((id, id), (places.ReadFromFile(), places.ReadFromKeychain()));
    }
}
