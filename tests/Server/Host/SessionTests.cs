/*
 * Checks who may open a game session and who may make signed HTTP calls. Every test starts its own
 * server through ServerFixture and drives it with Client objects that sign in, connect and log in
 * as named devices. Disposing the fixture fails the test if the server has logged errors, so a
 * test that provokes errors has to compare and clear them first.
 */
using System.Net;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class SessionTests
{
    [Fact]
    public async Task A_device_keeps_its_account_after_a_server_restart()
    {
        await using var fixture = await ServerFixture.Open();
        using (var first = await Client.Enter(fixture.Server, "phone")) Assert.Equal(1001, first.Id);
        using (var other = await Client.Enter(fixture.Server, "tablet")) Assert.Equal(1002, other.Id);
        // Sets an amount that tells the kept account from a fresh one after the restart.
        fixture.Server.Do("chips 1002 777");
        await fixture.Restart();

        using var again = new Client(fixture.Server, "tablet");
        await again.SignIn();
        await again.Connect();
        await again.Send(again.Login());
        var user = (await again.Next<LoginResponse>()).user!;
        Assert.Equal((1002, 777), (user.userId, user.chips));
    }

    [Fact]
    public async Task Only_the_latest_secret_of_an_account_can_open_a_session()
    {
        await using var fixture = await ServerFixture.Open();
        var phone = new Client(fixture.Server, "phone");
        await phone.SignIn();
        // The second sign-in gives the phone a new secret, which makes the one kept here stale.
        var old = phone.Login();
        await phone.SignIn();
        using var tablet = new Client(fixture.Server, "tablet");
        await tablet.SignIn();

        var valid = phone.Login();
        // In order: a stale secret, the tablet's id with the phone's secret, an empty secret, none
        // at all, and an id that no sign-in here has given.
        foreach (var (secret, user) in new[] { (old.secret, phone.Id), (valid.secret, tablet.Id), ("", phone.Id), (null, phone.Id), (valid.secret, 77) })
        {
            using var stranger = new Client(fixture.Server, "phone");
            await stranger.Connect();
            await stranger.Send(new LoginRequest("Guest", secret, 1, ServerDeviceType.Android, user));
            // Each case gets the same bytes and then the end of the connection, so the answer
            // doesn't tell which part was wrong.
            Assert.Equal([0x92, 2, 5], await stranger.NextBytes());
            Assert.Null(await stranger.NextBytes());
        }
        // Comes last to show that the refused attempts have not used up the valid secret.
        using (phone)
        {
            await phone.Connect();
            await phone.Send(valid);
            Assert.True((await phone.Next<LoginResponse>()).isSuccess());
        }
    }

    [Fact]
    public async Task A_second_login_replaces_the_first()
    {
        await using var fixture = await ServerFixture.Open();
        using var first = await Client.Enter(fixture.Server);
        using var second = await Client.Enter(fixture.Server);
        await first.Next<ConnectionFromAnotherClientResponse>();
        Assert.Null(await first.NextBytes());
        fixture.Server.Do($"chips {second.Id} 5");
        Assert.Equal(5, (await second.Next<RefreshUserInfoResponse>()).chips);
    }

    [Fact]
    public async Task HTTP_calls_need_a_recent_signature_of_the_signed_in_player()
    {
        await using var fixture = await ServerFixture.Open();
        var now = DateTimeOffset.Parse("2030-01-01");
        using var client = new Client(fixture.Server, "phone");
        await client.SignIn();
        var good = client.Sign("action=login");
        var stranger = new Client(fixture.Server, "nobody");
        // Nine minutes of age are accepted, a day in either direction is not. Changing the uid or
        // the key after signing breaks the signature.
        var cases = new[]
        {
            (good, HttpStatusCode.OK),
            (client.Sign("action=login", at: TimeProvider.System.GetUtcNow().AddMinutes(-9)), HttpStatusCode.OK),
            (client.Sign("action=login", at: TimeProvider.System.GetUtcNow().AddDays(-1)), HttpStatusCode.Forbidden),
            (client.Sign("action=login", at: TimeProvider.System.GetUtcNow().AddDays(1)), HttpStatusCode.Forbidden),
            (good.Replace("uid=0", "uid=1001"), HttpStatusCode.Forbidden),
            (good.Replace("key=", "key=0"), HttpStatusCode.Forbidden),
            ($"{fixture.Server.HttpBase}mobile_api", HttpStatusCode.Forbidden),
            (stranger.Sign("action=claim_dailybonus"), HttpStatusCode.NotFound),
            (client.Sign("data=state_secrets"), HttpStatusCode.NotFound),
            (client.Sign("action=claim_dailybonuss"), HttpStatusCode.NotFound),
            (client.Sign("action=two%0Alines"), HttpStatusCode.NotFound),
        };
        using var http = new HttpClient();
        foreach (var (address, expected) in cases) Assert.Equal((address, expected), (address, (await http.GetAsync(address)).StatusCode));
        // The 404 for the stranger logs nothing, the other three log one error each. The encoded
        // line break is dropped from the log, so "two%0Alines" becomes "twolines".
        Assert.Equal(["Nothing answers the HTTP call \"state_secrets\".", "Nothing answers the HTTP call \"claim_dailybonuss\".", "Nothing answers the HTTP call \"twolines\"."], fixture.Errors);
        fixture.Errors.Clear();
    }
}
