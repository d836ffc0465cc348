/*
 * Checks how the server treats connections that send nonsense, stay silent, do not read or are cut
 * off, and that messages survive being split. The tests connect clients over real sockets, steer
 * the server with Server.Do and then judge a connection by HasEnded or NextBytes. HasEnded sends a
 * ping, so false means that the server still answers.
 */
using System.Net.Sockets;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class ConnectionTests
{
    /// <summary>
    /// The payloads are MessagePack that breaks a rule early. Some announce far more than they
    /// bring: DD FFFFFFFF an array of 4,294,967,295 items, DA 4E20 a text of 20,000 bytes. The
    /// server has to refuse these by the announced size, since the rest does not come.
    /// </summary>
    [Theory]
    [InlineData("no MessagePack", "C1")]
    [InlineData("no array", "05")]
    [InlineData("an array of four billion", "DDFFFFFFFF05")]
    [InlineData("a text of two gigabytes", "9602A0DB7FFFFFFF41")]
    [InlineData("arrays without end", "91919191919191919191919191919191")]
    [InlineData("a text longer than any request", "9602DA4E20")]
    [InlineData("too many fields", "DC00112B0000000000000000000000000000000000")]
    [InlineData("a text where a number belongs", "9203A141")]
    public async Task Invalid_bytes_close_only_their_own_connection(string nonsense, string bytes)
    {
        await using var fixture = await ServerFixture.Open();
        using var honest = await Client.Enter(fixture.Server, "honest");
        using var other = await Client.Enter(fixture.Server, nonsense);
        await other.Send(Convert.FromHexString(bytes));
        Assert.True(await other.HasEnded());
        Assert.False(await honest.HasEnded());
    }

    [Fact]
    public async Task A_request_before_the_login_closes_the_connection()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "phone");
        await client.Connect();
        // A ping is answered even before the login, so the close below is due to the join request
        // alone.
        Assert.False(await client.HasEnded());
        await client.Send(new JoinRoomRequest(1));
        Assert.Null(await client.NextBytes());
    }

    [Fact]
    public async Task Connections_without_a_login_or_messages_are_closed()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var nobody = new Client(fixture.Server, "nobody", clock);
        await nobody.Connect();
        using var silent = await Client.Enter(fixture.Server, "silent", clock);
        using var listener = await Client.Enter(fixture.Server, "listener", clock);

        await fixture.Pass(clock, 11);
        Assert.True(await nobody.HasEnded());
        // Three rounds take the clock from 11 to 131 seconds. The listener sends nothing either,
        // but gets a message in each round and so waits 51 seconds at most, while silent gets
        // none.
        for (var passed = 0; passed < 120; passed += 40)
        {
            await fixture.Pass(clock, 40);
            fixture.Server.Do($"chips {listener.Id} {passed}");
            Assert.Equal(passed, (await listener.Next<RefreshUserInfoResponse>()).chips);
        }
        Assert.True(await silent.HasEnded());
        Assert.False(await listener.HasEnded());
    }

    [Fact]
    public async Task A_client_that_never_reads_cannot_fill_the_memory()
    {
        await using var fixture = await ServerFixture.Open();
        using var deaf = await Client.Enter(fixture.Server, "deaf");
        using var other = await Client.Enter(fixture.Server, "other");
        var message = $"""send {deaf.Id} [28,0,0,"{new string('x', 500_000)}"]""";
        // This queues about 20 MB for a client that is not reading. HasEnded reads, so deaf may be
        // asked only after the sending.
        for (var sent = 0; sent < 40; sent++) fixture.Server.Do(message);
        Assert.False(await other.HasEnded());
        Assert.True(await deaf.HasEnded());
    }

    [Fact]
    public async Task A_connection_can_be_dropped_in_order_and_broken()
    {
        await using var fixture = await ServerFixture.Open();
        using var dropped = await Client.Enter(fixture.Server, "dropped");
        using var broken = await Client.Enter(fixture.Server, "broken");
        fixture.Server.Do($"drop {dropped.Id}");
        fixture.Server.Do($"reset {broken.Id}");
        // An orderly close gives a read of zero bytes, hence null; a reset makes the read throw.
        Assert.Null(await dropped.NextBytes());
        var fault = await Assert.ThrowsAsync<IOException>(broken.NextBytes);
        Assert.Equal(SocketError.ConnectionReset, ((SocketException)fault.InnerException!).SocketErrorCode);
    }

    [Theory]
    [InlineData("split 1")]
    [InlineData("batch 30")]
    [InlineData("delay 30")]
    public async Task Messages_arrive_whole_however_the_bytes_are_split(string manner)
    {
        // In hex this is 00C1C100, so the encoded number holds the byte C1 twice in a row. Whoever
        // cuts the stream at such bytes without parsing the number breaks the message.
        const int looksLikeTwoDelimiters = 12_697_856;
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        fixture.Server.Do(manner);
        foreach (var chips in new[] { looksLikeTwoDelimiters, 1, 2 }) fixture.Server.Do($"chips {client.Id} {chips}");
        foreach (var chips in new[] { looksLikeTwoDelimiters, 1, 2 }) Assert.Equal(chips, (await client.Next<RefreshUserInfoResponse>()).chips);
    }
}
