using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>The network services that other parts need.</summary>
public interface INetPackage : IDisposable
{
    WebClientBase WebClient { get; }
    NetSettings Settings { get; }
    NetStatusBase NetStatus { get; }
    TransportFactoryBase TransportFactory { get; }
}

public sealed class NetPackage(WebClientBase webClient, IThreadDispatcher threadDispatcher, NetSettings settings, NetStatusBase? netStatus = null) : INetPackage
{
    public WebClientBase WebClient => webClient;
    public NetSettings Settings => settings;
    public NetStatusBase NetStatus { get; } = netStatus ?? new NetStatus(webClient, threadDispatcher, settings);
    public TransportFactoryBase TransportFactory { get; } = new TcpTransportFactory();

    /// <summary>Disposes only the status. The other services may be shared.</summary>
    public void Dispose() => NetStatus.Dispose();
}
