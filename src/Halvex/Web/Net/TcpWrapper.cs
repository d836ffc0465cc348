using System;
using System.IO;
using System.Net.Sockets;

namespace Quellin.Halvex.Web;

/// <summary>The methods of a TCP client that a transport needs.</summary>
public abstract class TcpWrapperBase
{
    public abstract bool Connected { get; }
    public abstract IAsyncResult BeginConnect(string host, int port, AsyncCallback? callback, object? state);
    public abstract void EndConnect(IAsyncResult asyncResult);
    public abstract Stream GetStream();
    public abstract void Close();
}

public sealed class TcpWrapper(TcpClient client) : TcpWrapperBase
{
    public override bool Connected => client.Connected;
    public override IAsyncResult BeginConnect(string host, int port, AsyncCallback? callback, object? state) =>
        client.BeginConnect(host, port, callback, state);
    public override void EndConnect(IAsyncResult asyncResult) => client.EndConnect(asyncResult);
    public override Stream GetStream() => client.GetStream();
    public override void Close() => client.Close();
}
