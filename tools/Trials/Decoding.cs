using System.Buffers;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using MessagePack;
using Quellin.Protocol;

namespace Quellin.Trials;

/// <summary>Measures the decoding of messages, compared with MessagePack alone for the same bytes.</summary>
static class Decoding
{
    const int Times = 500;

    const string ThrownCard = "95 0E 00 02 1B 03";

    /// <summary>The whole table in the middle of the sixth round, with seven cards in the hand.</summary>
    const string GameData =
        "93 27 00 DC 00 13 97 01 05 09 0E 1B 21 35 95" + Sheet + Sheet + Sheet + Sheet + Sheet + Sheet + "00 01 92 0C 0D 03 06 11 94 00 0C 00 00 06 0C " +
        "93 01 05 09 96 02 03 04 06 07 08 94 94 01 01 04 00 94 00 00 00 01 94 01 01 05 02 94 00 00 00 03 01 00 98 0F 10 11 12 13 14 16 17 CE 00 01 E2 40";

    const string Sheet = "96 02 01 05 94 94 00 03 03 0A 94 01 02 02 07 94 02 04 04 0A 94 03 03 03 07 92 94 00 07 07 14 94 01 05 05 0E 02";

    public static int Run(string[] args)
    {
        HearEverything();
        var time = TimeSpan.FromSeconds(args.Number("seconds", 10));
        Cost[] costs =
        [
            Compare(ThrownCard, Alone<ThrowCardResponse>, message => MessagePackSerializer.Deserialize<ThrowCardResponse>(message, Wire.Options), time),
            Compare(GameData, Alone<GameDataUpdateResponse>, message => MessagePackSerializer.Deserialize<GameDataUpdateResponse>(message, Wire.Options), time)
        ];
        Console.WriteLine(JsonSerializer.Serialize(costs));
        return costs.All(cost => cost is { Times: <= 1.3, Garbage: 0 }) ? 0 : 1;
    }

    /// <summary>The same code for all classes, as in a game, which learns the class from the message.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static Response Alone<T>(byte[] message) where T : Response => MessagePackSerializer.Deserialize<T>(message, Wire.Options);

    /// <summary>The runtime optimises code for the few classes that it has seen. A game receives all of them, so this must, too.</summary>
    static void HearEverything()
    {
        var received = new ArrayBufferWriter<byte>();
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < 2;)
            foreach (var message in new Samples(seed: 1).Responses())
            {
                received.ResetWrittenCount();
                Wire.Write(received, message);
                Wire.ReadResponse(received.WrittenMemory, TimeProvider.System);
                MessagePackSerializer.Deserialize(message.GetType(), received.WrittenMemory, Wire.Options);
            }
    }

    /// <summary>Returns the best of many short rounds, because other programs can only make them slower.</summary>
    static Cost Compare(string bytes, Func<byte[], Response> deserialize, Func<byte[], Response> deserializeKnown, TimeSpan time)
    {
        var message = Convert.FromHexString(bytes.Replace(" ", ""));
        byte[] received = [.. message, .. Wire.Delimiter];
        var framer = Framer.OfResponses();
        (double Time, long Memory) alone = (double.MaxValue, 0), known = alone, whole = alone;
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < time;)
        {
            alone = Measure(() => deserialize(message), alone.Time);
            known = Measure(() => deserializeKnown(message), known.Time);
            whole = Measure(() =>
            {
                framer.Add(received);
                while (framer.TryRead(out var one)) Wire.ReadResponse(one, TimeProvider.System);
            }, whole.Time);
        }
        return new(deserialize(message).GetType().Name, whole.Time, alone.Time, whole.Time / alone.Time, whole.Time / known.Time, whole.Memory - alone.Memory);
    }

    static (double Time, long Memory) Measure(Action work, double best)
    {
        var (memory, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        for (var i = 0; i < Times; i++) work();
        return (Math.Min(best, Stopwatch.GetElapsedTime(start).TotalNanoseconds / Times), (GC.GetAllocatedBytesForCurrentThread() - memory) / Times);
    }

    /// <param name="TimesKnown">Compared with MessagePack in code that is compiled for this one class. No stream reader can do this.</param>
    sealed record Cost(string Message, double Nanoseconds, double MessagePackAlone, double Times, double TimesKnown, long Garbage);
}
