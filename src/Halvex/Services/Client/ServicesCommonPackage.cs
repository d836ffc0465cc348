using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>The settings and the client that all Halvex services share.</summary>
public sealed class ServicesCommonPackage : IDisposable
{
    readonly ServicesSettings settings;
    readonly ServiceClient client;
    bool disposed;

    public ServicesCommonPackage(INetPackage net, ServicesSettings settings)
    {
        settings.Check();
        this.settings = settings;
        client = new(net.WebClient, settings);
    }

    /// <summary>Null after disposal.</summary>
    public ServicesSettings? Settings => IsAlive() ? settings : null;

    /// <inheritdoc cref="Settings"/>
    public ServiceClientBase? Client => IsAlive() ? client : null;

    public void Dispose()
    {
        disposed = true;
        client.Dispose();
    }

    bool IsAlive() => Preconditions.False(disposed, "disposed");
}
