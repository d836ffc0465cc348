/*
 * Takes a TcpWrapper through connecting, sending a byte and closing, with a real listener on the
 * loopback address as the other side.
 */
using System.Net;
using System.Net.Sockets;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Tests;

public sealed class TcpWrapperTests
{
    [Fact]
    public async Task A_wrapped_client_connects_carries_bytes_and_closes()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        using var client = new TcpClient();
        var wrapper = new TcpWrapper(client);
        // FromAsync joins the Begin and End pair into one task, so an exception from EndConnect
        // fails the test.
        await Task.Factory.FromAsync((callback, state) => wrapper.BeginConnect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port, callback, state), wrapper.EndConnect, null);
        Assert.True(wrapper.Connected);
        using var end = await server.AcceptTcpClientAsync(TestContext.Current.CancellationToken);
        wrapper.GetStream().WriteByte(7);
        Assert.Equal(7, end.GetStream().ReadByte());
        wrapper.Close();
        Assert.Equal(-1, end.GetStream().ReadByte());
    }
}
