using System.Net;
using System.Net.Sockets;

namespace Quellin.Framework.Tests;

/// <summary>A small web server that answers as the test says.</summary>
sealed class Web : IDisposable
{
    readonly HttpListener listener = new();

    public Web(Func<HttpListenerContext, Task> answer)
    {
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Serve(answer);
    }

    public string Address { get; }

    public static async Task Say(HttpListenerContext call, byte[] bytes, int status = 200)
    {
        call.Response.StatusCode = status;
        await call.Response.OutputStream.WriteAsync(bytes);
        call.Response.Close();
    }

    public void Dispose() => listener.Abort();

    async Task Serve(Func<HttpListenerContext, Task> answer)
    {
        while (listener.IsListening)
        {
            try
            {
                var call = await listener.GetContextAsync();
                _ = answer(call);
            }
            catch (Exception) when (!listener.IsListening) { }
        }
    }
}
