using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>What all operations of this library share: none of them throws, and none works after the end of its part.</summary>
static class Operation
{
    /// <summary>False if the work went wrong. What it did before stays.</summary>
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
