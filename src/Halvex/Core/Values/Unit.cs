using System;

namespace Quellin.Halvex.Core;

/// <summary>A type with a single value, for results without data.</summary>
public readonly record struct Unit : IComparable<Unit>, IComparable
{
    public int CompareTo(Unit other) => 0;

    public int CompareTo(object? obj) => obj switch
    {
        null => 1,
        Unit => 0,
        _ => throw new ArgumentException($"Not a {nameof(Unit)}: {obj.GetType()}", nameof(obj)),
    };

    public override string ToString() => "()";
}
