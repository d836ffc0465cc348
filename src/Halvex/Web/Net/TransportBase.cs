using System;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Sends bytes to a host and receives its answers. The tasks end on any thread.</summary>
public abstract class TransportBase : IDisposable
{
    public abstract bool Connected { get; }
    public abstract bool IsDisposed { get; }

    public abstract Task<Result> Connect(string host, int port);

    /// <summary>Returns 0 bytes at the end of the stream.</summary>
    public abstract Task<TransportReadResult> Read(byte[] readBuffer, int offset, int size);

    public abstract Task<Result> Write(byte[] bytes, int offset, int size);

    public virtual Task<Result> Write(string message)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(message);
        return Write(bytes, 0, bytes.Length);
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}

public sealed class TransportReadResult : Result
{
    public TransportReadResult(int bytesRead) => BytesRead = bytesRead;
    public TransportReadResult(ErrorInfo error) : base(error) { }

    public int BytesRead { get; }
}

public abstract class TransportFactoryBase
{
    public abstract TransportBase CreateTransport();
}
