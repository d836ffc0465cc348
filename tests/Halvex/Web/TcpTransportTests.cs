/*
 * Checks TcpTransport and NetUtils against real sockets on the loopback address, so no outside
 * network is needed. Connect, Write and Read return tasks, which End waits for. Failures arrive as
 * results with an ErrorInfo and not as exceptions, so the tests compare its messages.
 */
using System.Net;
using System.Net.Sockets;

namespace Quellin.Halvex.Web.Tests;

using Quellin.Halvex.Core;

public sealed class TcpTransportTests
{
    [Fact]
    public async System.Threading.Tasks.Task A_TCP_connection_sends_and_receives_bytes_and_can_be_closed()
    {
        // Port 0 lets the system choose a free port, which can be read from LocalEndpoint only
        // after Start.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        int port = ((IPEndPoint)server.LocalEndpoint).Port;
        var transport = new TcpTransportFactory().CreateTransport();
        Assert.True(End(transport.Connect("127.0.0.1", port)).IsSuccessful && transport.Connected);
        using var end = await server.AcceptTcpClientAsync(TestContext.Current.CancellationToken);
        Assert.True(End(transport.Write("abc")).IsSuccessful);
        byte[] bytes = new byte[3];
        end.GetStream().ReadExactly(bytes);
        Assert.Equal("abc"u8.ToArray(), bytes);
        end.GetStream().WriteByte(7);
        // One byte is read to offset 2, so the 7 must land in the last place of the array.
        Assert.Equal((1, 7), (End(transport.Read(bytes, 2, 1)).BytesRead, bytes[2]));
        end.Close();
        // Zero bytes in a successful read mean that the other side has closed the connection.
        Assert.Equal(0, End(transport.Read(bytes, 0, 3)).BytesRead);
        transport.Dispose();
        Assert.False(transport.Connected);
        Result[] refused = [transport.Connect("127.0.0.1", port).Result, transport.Write("abc").Result, transport.Read(bytes, 0, 3).Result];
        Assert.All(refused, each => Assert.Equal("TcpTransport is disposed", each.ErrorInfo!.Message));
    }

    [Fact]
    public void A_failed_TCP_connection_names_its_address()
    {
        using var transport = new TcpTransport();
        // The test relies on nothing listening on port 1, so that the connection is refused.
        var error = End(transport.Connect("127.0.0.1", 1)).ErrorInfo!;
        Assert.Equal("Error connecting to 127.0.0.1:1", error.Message);
        Assert.IsType<SocketException>(error.Exception);
        // 70000 is above the highest port, 65535, and gives a different message from a refused
        // connection.
        Assert.Equal("Exception occured attempting to connect to 127.0.0.1:70000", End(transport.Connect("127.0.0.1", 70000)).ErrorInfo!.Message);
        Assert.Equal("Error reading 1 bytes from the input stream.", End(transport.Read([0], 0, 1)).ErrorInfo!.Message);
    }

    [Theory]
    [InlineData("127.0.0.1", AddressFamily.InterNetwork)]
    [InlineData("::1", AddressFamily.InterNetworkV6)]
    public void A_numeric_address_is_recognised_as_IPv4_or_IPv6(string host, AddressFamily family)
    {
        Assert.Equal(family, NetUtils.GetAddressFamilyFromHost(host));
        Assert.Equal(family == AddressFamily.InterNetwork, NetUtils.IsIPv4Address(host));
    }

    static T End<T>(Task<T> task)
    {
        // The limit turns a task that hangs into a failed assertion instead of a test run that
        // stops.
        Assert.True(SpinWait.SpinUntil(() => task.IsCompleted, TimeSpan.FromSeconds(60)));
        return task.Result;
    }
}
