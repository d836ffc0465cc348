using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>The common frame of all operations of this library: they never throw, and do nothing after their object was disposed.</summary>
static class Operation
{
    /// <returns>False if the work has thrown an exception.</returns>
    public static bool Try<TOwner>(string name, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e)
        {
            Log<TOwner>.Error(e, $"{name}() failed");
            return false;
        }
    }

    public static bool IsAlive<TOwner>(bool disposed, string name) =>
        !disposed || Preconditions.False(disposed, $"{typeof(TOwner).Name} was already disposed when calling {name}()");
}
