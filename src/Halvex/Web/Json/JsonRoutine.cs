using System;
using System.Collections;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Writes values so big that a frame would notice.</summary>
public static class JsonRoutine
{
    static readonly TimeSpan slice = TimeSpan.FromMilliseconds(5);

    public static object? Deserialize(string? text) => Json.Deserialize(text);

    /// <summary>All at once. Nothing leaves no trace.</summary>
    public static StringBuilder Serialize(object? value, StringBuilder? builder = null)
    {
        builder ??= new();
        for (var steps = SerializeInSteps(value, builder); steps.MoveNext();) { }
        return builder;
    }

    /// <summary>For a routine: pauses whenever 5 milliseconds have gone. What throws while it is listed throws here.</summary>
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
