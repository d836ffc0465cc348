using System.Diagnostics;
using System.Text.Json;
using MessagePack;
using Quellin.Protocol;

namespace Quellin.Trials;

/// <summary>What it costs to make messages of received bytes, beside what MessagePack alone needs for the same bytes.</summary>
static class Decoding
{
    const int Times = 500;

    /// <summary>In the middle of the sixth round, with seven cards in the hand.</summary>
    const string GameData =
        "93 27 00 DC 00 13 97 01 05 09 0E 1B 21 35 95" + Sheet + Sheet + Sheet + Sheet + Sheet + Sheet + "00 01 92 0C 0D 03 06 11 94 00 0C 00 00 06 0C " +
        "93 01 05 09 96 02 03 04 06 07 08 94 94 01 01 04 00 94 00 00 00 01 94 01 01 05 02 94 00 00 00 03 01 00 98 0F 10 11 12 13 14 16 17 CE 00 01 E2 40";

    const string Sheet = "96 02 01 05 94 94 00 03 03 0A 94 01 02 02 07 94 02 04 04 0A 94 03 03 03 07 92 94 00 07 07 14 94 01 05 05 0E 02";

    public static int Run(string[] args)
    {
        var time = TimeSpan.FromSeconds(args.Number("seconds", 10));
        Cost[] costs = [Compare<ThrowCardResponse>("95 0E 00 02 1B 03", time), Compare<GameDataUpdateResponse>(GameData, time)];
        Console.WriteLine(JsonSerializer.Serialize(costs));
        return costs.All(cost => cost is { Times: <= 1.3, Garbage: 0 }) ? 0 : 1;
    }

    /// <summary>The median of many short rounds, each with both: other programs on the machine slow both down.</summary>
    static Cost Compare<T>(string bytes, TimeSpan time)
    {
        var message = Convert.FromHexString(bytes.Replace(" ", ""));
        byte[] received = [.. message, .. Wire.Delimiter];
        var framer = Framer.OfResponses();
        List<Cost> rounds = [];
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < time;)
        {
            var alone = Measure(() => MessagePackSerializer.Deserialize<T>(message, Wire.Options));
            var whole = Measure(() =>
            {
                framer.Add(received);
                while (framer.TryRead(out var one)) Wire.ReadResponse(one, TimeProvider.System);
            });
            rounds.Add(new(typeof(T).Name, message.Length, whole.Time, alone.Time, whole.Time / alone.Time, whole.Memory - alone.Memory));
        }
        return rounds.OrderBy(round => round.Times).ElementAt(rounds.Count / 2);
    }

    static (double Time, long Memory) Measure(Action work)
    {
        var (memory, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        for (var i = 0; i < Times; i++) work();
        return (Stopwatch.GetElapsedTime(start).TotalNanoseconds / Times, (GC.GetAllocatedBytesForCurrentThread() - memory) / Times);
    }

    sealed record Cost(string Message, int Bytes, double Nanoseconds, double MessagePackAlone, double Times, long Garbage);
}
