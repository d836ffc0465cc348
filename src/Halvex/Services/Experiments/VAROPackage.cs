using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

public sealed class VAROPackage(ServicesCommonPackage servicesCommon) : IDisposable
{
    readonly VAROService service = new(servicesCommon.Client!, servicesCommon.Settings!);
    bool disposed;

    /// <summary>Null after disposal.</summary>
    public VAROService? Service => Preconditions.False(disposed, "disposed") ? service : null;

    public void Dispose() => disposed = true;
}
