using System.Text.Json.Nodes;

namespace Quellin.Server.Tests;

public class StoreTests
{
    [Fact]
    public async Task A_file_that_cannot_be_read_is_put_aside_and_a_new_one_begun()
    {
        await using var house = await House.Open();
        var file = Path.Combine(house.Folder, "server.json");
        await house.Restart(() => File.WriteAllText(file, "{\"Key\":\"0123"));
        using var client = new Client(house.Server, "phone");
        await client.SignIn();
        Assert.Equal(1001, client.Id);
        Assert.Equal("{\"Key\":\"0123", await File.ReadAllTextAsync(file + ".bad"));
        Assert.Single(house.Complaints);
        house.Complaints.Clear();
    }

    [Fact]
    public async Task A_file_from_before_a_feature_is_completed()
    {
        await using var house = await House.Open();
        using var client = await Client.Enter(house.Server);
        var file = Path.Combine(house.Folder, "server.json");
        await house.Restart(() =>
        {
            var state = JsonNode.Parse(File.ReadAllText(file))!;
            var account = state["Accounts"]![0]!.AsObject();
            foreach (var member in account.Select(member => member.Key).Except(["Id", "FirstName", "Identities"]).ToList()) account.Remove(member);
            File.WriteAllText(file, state.ToJsonString());
        });
        using var later = await Client.Enter(house.Server);
        Assert.Equal(client.Id, later.Id);
    }

    [Fact]
    public async Task A_folder_belongs_to_one_server_and_its_file_to_one_user()
    {
        await using var house = await House.Open();
        await Assert.ThrowsAsync<IOException>(() => LocalServer.Start(new() { DataFolder = house.Folder }));
        await house.Restart();
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(house.Folder, "server.json")));
    }

    [Fact]
    public async Task Nothing_in_the_file_lets_anybody_sign_in()
    {
        await using var house = await House.Open(options => options with { Key = "0123456789abcdef0123456789abcdef" });
        using var client = await Client.Enter(house.Server, "my-own-device");
        await house.Restart();
        var kept = await File.ReadAllTextAsync(Path.Combine(house.Folder, "server.json"));
        Assert.Contains("Guest1001", kept);
        foreach (var secret in new[] { "my-own-device", client.Secret, house.Server.SigningKey }) Assert.DoesNotContain(secret, kept);
    }
}
