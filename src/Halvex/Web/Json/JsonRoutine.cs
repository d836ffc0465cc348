using System;
using System.Collections;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Writes large values in several frames, so that none takes long.</summary>
public static class JsonRoutine
{
    static readonly TimeSpan slice = TimeSpan.FromMilliseconds(5);

    public static object? Deserialize(string? text) => Json.Deserialize(text);

    /// <summary>Writes the value at once. Null writes nothing.</summary>
    public static StringBuilder Serialize(object? value, StringBuilder? builder = null)
    {
        builder ??= new();
        for (var steps = SerializeInSteps(value, builder); steps.MoveNext();) { }
        return builder;
    }

    /// <summary>A routine that pauses whenever 5 milliseconds have passed. If enumerating the value throws, this throws, too.</summary>
    public static IEnumerator SerializeInSteps(object? value, StringBuilder builder)
    {
        if (value == null) yield break;
        var clock = MainLoop.Current.Clock;
        var serializer = new Json.Serializer(builder, makeHumanReadable: false);
        long start = clock.GetTimestamp();
        for (serializer.Write(value); serializer.Step();)
        {
            if (clock.GetElapsedTime(start) <= slice) continue;
            yield return null;
            start = clock.GetTimestamp();
        }
    }
}
