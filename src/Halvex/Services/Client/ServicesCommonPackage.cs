using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>What all of the maker's services need: where they are, and the way to them.</summary>
public sealed class ServicesCommonPackage(INetPackage net, ServicesSettings settings) : IDisposable
{
    readonly ServiceClient client = new(net.WebClient, settings);
    bool disposed;

    /// <summary>Nothing after the disposal.</summary>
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
