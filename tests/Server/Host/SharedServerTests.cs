namespace Quellin.Server.Tests;

public class SharedServerTests
{
    [Fact]
    public async Task Games_find_the_server_while_it_runs()
    {
        await using var fixture = await ServerFixture.Open();
        Assert.Null(await SharedServer.Find(fixture.Folder));
        SharedServer.Announce(fixture.Server, fixture.Folder);
        Assert.Equal(new(new(fixture.Server.HttpBase), fixture.Server.SigningKey), await SharedServer.Find(fixture.Folder));

        Task<SharedServer?> afterwards = null!;
        await fixture.Restart(() => afterwards = SharedServer.Find(fixture.Folder));
        Assert.Null(await afterwards);
    }
}
