/*
 * Prints the counters of seeded, damaged streams; a lost message throws, so finishing already
 * means success.
 */
using System.Text.Json;

namespace Quellin.Trials;

static class Hostile
{
    public static int Run(string[] args)
    {
        var streams = new HostileStreams(args.Number("seed", 1));
        streams.Run(args.Number("size", 1_000_000));
        Console.WriteLine(JsonSerializer.Serialize(streams));
        return 0;
    }
}
