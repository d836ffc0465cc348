using System.Net;
using System.Net.Sockets;

namespace Quellin.Framework.Tests;

/// <summary>A small web server whose responses are defined by the test.</summary>
sealed class Web : IDisposable
{
    readonly HttpListener listener;

    public Web(Func<HttpListenerContext, Task> answer)
    {
        while (!TryListen(out listener)) { }
        _ = Serve(answer);
    }

    public string Address => listener.Prefixes.Single();

    public static async Task Say(HttpListenerContext call, byte[] bytes, int status = 200)
    {
        call.Response.StatusCode = status;
        await call.Response.OutputStream.WriteAsync(bytes);
        call.Response.Close();
    }

    public void Dispose() => listener.Abort();

    // The listener can't choose a free port itself, and another program may take the one that was found.
    static bool TryListen(out HttpListener listener)
    {
        listener = new();
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            listener.Prefixes.Add($"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/");
        }
        try { listener.Start(); }
        catch (HttpListenerException) { return false; }
        return true;
    }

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
