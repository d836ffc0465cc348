using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>The settings and the client that all Halvex services share.</summary>
public sealed class ServicesCommonPackage(INetPackage net, ServicesSettings settings) : IDisposable
{
    readonly ServiceClient client = new(net.WebClient, settings);
    bool disposed;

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
