/*
 * Tests the client's network service over real sockets on this machine, with a clock that moves
 * when a test moves it. Line holds the client and the server: Open gives the server's end of a new
 * connection, Until runs frames while it waits, and States, Drops and Received collect what the
 * signals report. Ends then compares the whole series of states. Messages and state changes are
 * handed over in frames, so a test that runs none can hold them back and choose their order.
 * Soon.Is waits without running frames, for what happens on the socket itself.
 */
using System.Buffers;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Quellin.Protocol;
using static Quellin.Framework.SocketState;

namespace Quellin.Framework.Tests;

public sealed class ConnectionTests : IDisposable
{
    /// <summary>
    /// Two damaged messages. Each must give one error in the log, and the message after them must
    /// still arrive.
    /// </summary>
    static readonly byte[] twoBroken = [0x93, 0x0E, 0x00, 0xC0, 0xC1, 0xC1, 0x00, 0x93, 0x0E, 0xC1, 0xC1, 0xC1, 0x00];

    /// <summary>
    /// The test framework creates the class anew for each case, so no case sees the states or
    /// messages of another.
    /// </summary>
    readonly Line line = new();

    public void Dispose() => line.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(10_000)]
    public async Task Messages_arrive_whole_and_in_order_however_the_bytes_are_split(int piece)
    {
        using var server = await line.Open();
        var stream = new ArrayBufferWriter<byte>();
        for (int card = 0; card < 50; card++) Wire.Write(stream, new ThrowCardResponse { cardID = card });
        Wire.Write(stream, new UpdatedUserInfoResponse { Coins = 12_697_856 }); // contains the bytes of a delimiter
        stream.Write(twoBroken);
        Wire.Write(stream, new ThrowCardResponse { cardID = 50 });
        // With a piece of 1 each byte is sent by itself, so messages and the marks between them
        // are cut at every possible place.
        foreach (byte[] bytes in stream.WrittenSpan.ToArray().Chunk(piece)) await server.SendAsync(bytes);
        // Fifty cards from the loop, one user info and card 50 make 52; the damaged ones do not
        // count.
        await line.Until(() => line.Received.Count == 52);
        Assert.Equal(Enumerable.Range(0, 51), line.Received.OfType<ThrowCardResponse>().Select(thrown => thrown.cardID));
        Assert.Equal([12_697_856], line.Received.OfType<UpdatedUserInfoResponse>().Select(info => info.Coins));
        Assert.Equal(2, line.Log.Lines.Count(entry => entry.StartsWith('E')));
    }

    [Fact]
    public async Task Each_connection_attempt_ends_in_the_state_of_its_cause()
    {
        // Names under "invalid" are reserved and never resolve, so this attempt fails at the name
        // lookup.
        line.Connect("nobody.invalid");
        await Ends(ConnectionFailed);
        using (await line.Block())
        {
            line.Connect();
            await line.Until(() => line.States.Count == 1);
            // Line.Connect allows 4000 milliseconds. At 3.9 seconds the attempt must still be
            // open, and the last 0.1 ends it.
            line.Clock.Pass(3.9);
            line.Frame();
            Assert.Equal([Connecting], line.States);
            line.Clock.Pass(0.1);
            await Ends(ConnectionTimeout);
        }
        line.StopServer();
        // The earlier attempts have logged too, and the checks below want exactly one entry each
        // from this one.
        line.Log.Lines.Clear();
        line.Connect();
        await Ends(ConnectionFailed);
        Assert.Equal(typeof(SocketException), line.Socket.connectionExceptionType);
        Assert.Single(line.Log.Lines, entry => entry.StartsWith('W') && entry.Contains("SocketException: "));
        Assert.Single(line.Log.Lines, entry => entry.StartsWith('E') && entry.Contains("OnConnectionError:"));
        // Drops is for connections that had been established; an attempt that fails must not
        // appear there.
        Assert.Empty(line.Drops);
    }

    [Fact]
    public async Task An_IPv6_address_can_be_connected_to()
    {
        // The file exists on Linux with IPv6 enabled. On other systems the test is skipped.
        Assert.SkipUnless(Socket.OSSupportsIPv6 && File.Exists("/proc/net/if_inet6"), "This machine has no IPv6.");
        using var server = new TcpListener(IPAddress.IPv6Loopback, 0);
        server.Start();
        line.Connect("::1", ((IPEndPoint)server.LocalEndpoint).Port);
        await Ends(Connected);
    }

    [Theory]
    [InlineData("closes")]
    [InlineData("resets")]
    [InlineData("talks nonsense")]
    public async Task A_lost_connection_is_reported_once_with_its_cause(string server)
    {
        using var end = await line.Open();
        // Lingering for zero seconds makes the later Dispose reset the connection instead of
        // closing it in an orderly way.
        if (server == "resets") end.LingerState = new(true, 0);
        // Here the server's end stays open, so the client has to give up the connection by itself.
        if (server == "talks nonsense") await end.SendAsync(Enumerable.Repeat((byte)0x91, 100).ToArray());
        else end.Dispose();
        await Ends(Connected, DisconnectedOnError);
        Assert.Equal([DisconnectedOnError], line.Drops);
    }

    [Fact]
    public async Task A_silent_server_is_pinged_then_reported_as_slow_then_disconnected()
    {
        using var server = await line.Open();
        await line.Until(() => line.States[^1] == SlowConnection, passing: 0.5);
        Assert.InRange(await Pings(), 1, 2);
        await server.SendAsync(new byte[] { 0x91, 0x01, 0xC1, 0xC1, 0x00 });
        // Time must stand still until the five bytes have come in. Otherwise the clock could run
        // on to the disconnect while they are under way.
        await line.Until(() => line.Socket.Traffic.Received == 5);
        await line.Until(() => line.Network.IsConnected, passing: 0.5);
        var spoken = line.Clock.GetUtcNow();
        await Ends(passing: 0.5, Connected, SlowConnection, Connected, SlowConnection, DisconnectedOnPingTimeout);
        // Measured from the moment the connection has recovered: the renewed silence must last 15
        // to 25 seconds before it ends in a disconnect.
        Assert.InRange((line.Clock.GetUtcNow() - spoken).TotalSeconds, 15, 25);

        async Task<int> Pings()
        {
            byte[] bytes = new byte[100];
            int count = await server.ReceiveAsync(bytes);
            // A ping has two bytes and several can arrive in one read, so the bytes are checked in
            // pairs.
            Assert.All(bytes[..count].Chunk(2), ping => Assert.Equal([0x91, 0x01], ping));
            return count / 2;
        }
    }

    [Fact]
    public async Task A_long_pause_closes_even_an_active_connection()
    {
        using var server = await line.Open();
        line.Pause();
        // The server speaks every 5 seconds, so silence cannot be the cause. Round 42 ends at 210
        // seconds, and if the connection still stands then, told becomes 215 and the range check
        // fails.
        for (int told = 5; line.Network.IsConnected; told += 5)
        {
            Assert.InRange(told, 5, 5 * 42);
            await server.SendAsync(new byte[] { 0x91, 0x01, 0xC1, 0xC1, 0x00 });
            await Soon.Is(() => line.Socket.Traffic.Received == told || !line.Network.IsConnected);
            line.Clock.Pass(5);
        }
        // Read from the service itself, since no frames are run here that could bring the change
        // to States.
        Assert.Equal(DisconnectedOnKeepAliveTimeout, line.Network.connectionState);
    }

    [Fact]
    public async Task A_long_sleep_of_the_computer_closes_the_connection()
    {
        using var server = await line.Open();
        line.Clock.Sleep(203);
        // The server was silent all this time too, yet the expected cause is the keep-alive
        // timeout and not the ping timeout.
        await line.Until(() => line.Drops.Count > 0, passing: 0.5);
        Assert.Equal([DisconnectedOnKeepAliveTimeout], line.Drops);
    }

    [Fact]
    public async Task Messages_of_an_old_connection_do_not_reach_the_next_one()
    {
        using var old = await line.Open();
        await old.SendAsync(Bytes(new ThrowCardResponse { cardID = 1 }));
        // The bytes have come in but no frame has run, so the first message is still waiting when
        // the next connection replaces the old one.
        await Soon.Is(() => line.Socket.Traffic.Received > 0);
        using var next = await line.Open();
        old.Dispose();
        await next.SendAsync(Bytes(new ThrowCardResponse { cardID = 2 }));
        await line.Until(() => line.Received.Count > 0);
        Assert.Equal([2], line.Received.OfType<ThrowCardResponse>().Select(thrown => thrown.cardID));
        // Replacing a connection is not a loss: no disconnected state lies between the two, and
        // Drops stays empty.
        Assert.Equal([Connecting, Connected, Connecting, Connected], line.States);
        Assert.Empty(line.Drops);
    }

    [Fact]
    public async Task Messages_sent_just_before_a_disconnect_are_still_delivered()
    {
        using var server = await line.Open();
        // Runs as the message is handed over, and fails if the disconnect was reported before it.
        line.Heard += _ => Assert.Empty(line.Drops);
        await server.SendAsync(Bytes(new ConnectionFromAnotherClientResponse()));
        server.Dispose();
        await Ends(Connected, DisconnectedOnError);
        Assert.Single(line.Received);
    }

    [Fact]
    public async Task The_reason_for_a_disconnect_is_delivered_even_if_the_scene_changes_at_that_moment()
    {
        using var server = await line.Open();
        line.Network.serverReceiveEnable = false;
        await server.SendAsync(Bytes(new ConnectionFromAnotherClientResponse()));
        server.Dispose();
        await Soon.Is(() => line.Network.connectionState.IsDisconnected());
        // The socket is known to be closed by now, but these frames may report neither the message
        // nor the disconnect. Had they reported the disconnect, the check in Heard would fail.
        for (int frame = 0; frame < 5; frame++) line.Frame();
        line.Network.serverReceiveEnable = true;
        line.Heard += _ => Assert.Empty(line.Drops);
        await Ends(Connected, DisconnectedOnError);
        Assert.Single(line.Received);
    }

    [Fact]
    public async Task Messages_wait_while_a_scene_changes_and_requests_leave_one_by_one()
    {
        using var server = await line.Open();
        line.Network.serverReceiveEnable = false;
        await server.SendAsync(Bytes(new LobbyUpdateResponse()));
        await server.SendAsync(Bytes(new ThrowCardResponse()));
        await Soon.Is(() => line.Socket.Traffic.Received > 10);
        for (int card = 1; card <= 3; card++) line.Network.Send(new ChatRequest("hello"));
        byte[] hello = new ChatRequest("hello").ConvertToByteArray();
        for (int frame = 1; frame <= 3; frame++)
        {
            line.Frame();
            // Three requests are queued at once and each frame sends one, so the count grows by
            // one length per frame. Requests keep leaving although receiving is switched off.
            Assert.Equal(frame * hello.Length, line.Socket.Traffic.Sent);
        }
        Assert.Empty(line.Received);
        line.Network.serverReceiveEnable = true;
        // One frame is enough to hand over both waiting messages.
        line.Frame();
        Assert.Equal(2, line.Received.Count);
    }

    [Fact]
    public async Task A_card_is_thrown_once_until_the_server_answers()
    {
        using var server = await line.Open();
        byte[] card = new ThrowCardRequest(27, 3).ConvertToByteArray();
        for (int tap = 0; tap < 3; tap++) line.Network.Send(new ThrowCardRequest(27, 3));
        line.Frame();
        line.Frame();
        // Three taps and two frames, but the bytes of one card. The answer from the server then
        // clears the way, and the same card can be sent again.
        Assert.Equal(card.Length, line.Socket.Traffic.Sent);
        await server.SendAsync(Bytes(new ThrowCardResponse()));
        await line.Until(() => line.Received.Count > 0);
        line.Network.Send(new ThrowCardRequest(27, 3));
        line.Frame();
        Assert.Equal(2 * card.Length, line.Socket.Traffic.Sent);
    }

    [Fact]
    public async Task Repeated_disconnects_leak_no_handles_or_threads()
    {
        int before = 0;
        for (int drop = 0; drop < 300; drop++)
        {
            // The first 100 rounds let the runtime create the threads and handles that it keeps,
            // so that they are not taken for a leak.
            if (drop == 100) before = Holdings();
            using var server = await line.Open();
            // Three endings take turns: the client disconnects, the server closes, or the
            // connection is left standing for the next Open to replace.
            if (drop % 3 == 0) line.Network.Disconnect();
            else if (drop % 3 == 1) server.Dispose();
            if (drop % 3 < 2) await line.Until(() => !line.Network.IsConnected);
        }
        line.Network.Disconnect();
        // Clean-up may finish a little later, hence the wait. Ten handles or threads are allowed
        // as noise, far fewer than the 200 rounds would leave if each leaked one.
        await Soon.Is(() => line.Clock.AlarmsSet == 0 && Holdings() <= before + 10);

        static int Holdings()
        {
            using var process = Process.GetCurrentProcess();
            return process.HandleCount + process.Threads.Count;
        }
    }

    static byte[] Bytes(Response message)
    {
        var stream = new ArrayBufferWriter<byte>();
        Wire.Write(stream, message);
        return stream.WrittenSpan.ToArray();
    }

    Task Ends(params SocketState[] states) => Ends(0, states);

    /// <summary>
    /// Expects Connecting followed by the given states, and nothing else. The list is emptied at
    /// the end, so the next call starts with the next attempt.
    /// </summary>
    async Task Ends(double passing, params SocketState[] states)
    {
        await line.Until(() => line.States.Count > states.Length, passing);
        // Five more frames give a surplus state change the chance to show itself before the
        // comparison.
        for (int more = 0; more < 5; more++) line.Frame();
        Assert.Equal([Connecting, .. states], line.States);
        line.States.Clear();
    }
}
