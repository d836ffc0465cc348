using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Quellin.Halvex.Core;

public static class EnumUtils
{
    /// <summary>The defined values with at most one bit.</summary>
    public static IEnumerable<T> GetFlagsIndividual<T>() where T : struct, Enum => Enum.GetValues<T>().Where(flag => BitOperations.PopCount(Bits(flag)) <= 1);

    /// <summary>The defined values that are contained in this one.</summary>
    public static IEnumerable<T> GetFlags<T>(T value, bool includeZero, bool includeUnions) where T : struct, Enum =>
        (includeUnions ? Enum.GetValues<T>() : GetFlagsIndividual<T>()).Where(flag => (Bits(flag) & ~Bits(value)) == 0 && (includeZero || Bits(flag) != 0));

    static ulong Bits<T>(T value) where T : struct, Enum =>
        Enum.GetUnderlyingType(typeof(T)) == typeof(ulong)
            ? Convert.ToUInt64(value, CultureInfo.InvariantCulture)
            : (ulong)Convert.ToInt64(value, CultureInfo.InvariantCulture);
}
