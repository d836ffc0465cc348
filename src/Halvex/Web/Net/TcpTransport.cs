using System;
using System.Net.Sockets;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public sealed class TcpTransport(Func<TcpWrapperBase> tcpWrapperFactory) : TransportBase
{
    readonly TcpWrapperBase client = tcpWrapperFactory();
    bool disposed;

    public TcpTransport() : this(() => new TcpWrapper(new TcpClient())) { }

    public override bool IsDisposed => disposed;
    public override bool Connected => Preconditions.False(disposed, "disposed") && client.Connected;

    public override Task<Result> Connect(string host, int port)
    {
        string failure = "Exception occured attempting to connect to";
        return Do(() => $"{failure} {host}:{port}", Result.Error, async () =>
        {
            var connecting = System.Threading.Tasks.Task.Factory.FromAsync(
                (callback, state) => client.BeginConnect(host, port, callback, state), client.EndConnect, null);
            failure = "Error connecting to";
            await connecting;
            return Result.Success();
        });
    }

    public override Task<TransportReadResult> Read(byte[] readBuffer, int offset, int size) =>
        Do(() => $"Error reading {size} bytes from the input stream.", error => new(error), async () =>
            new TransportReadResult(await client.GetStream().ReadAsync(readBuffer.AsMemory(offset, size))));

    public override Task<Result> Write(byte[] bytes, int offset, int size) => Do(() => "Error writing bytes to the input stream.", Result.Error, async () =>
    {
        var stream = client.GetStream();
        await stream.WriteAsync(bytes.AsMemory(offset, size));
        await stream.FlushAsync();
        return Result.Success();
    });

    protected override void Dispose(bool disposing)
    {
        if (disposed) return;
        disposed = true;
        if (disposing) client.Close();
    }

    Task<T> Do<T>(Func<string> failure, Func<ErrorInfo, T> fail, Func<System.Threading.Tasks.Task<T>> work) where T : Result
    {
        if (disposed) return Task.FromResult(fail(new(null, "TcpTransport is disposed")));
        var source = new TaskCompletionSource<T>();
        Run();
        return source.Task;

        async void Run()
        {
            T result;
            try { result = await work(); }
            catch (Exception e) { result = fail(new(null, failure(), null, e)); }
            source.SetResult(result);
        }
    }
}

public sealed class TcpTransportFactory : TransportFactoryBase
{
    public override TransportBase CreateTransport() => new TcpTransport();
    public static TransportBase CreateTransport(Func<TcpWrapperBase> tcpWrapperFactory) => new TcpTransport(tcpWrapperFactory);
}
