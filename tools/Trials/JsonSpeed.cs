/*
 * Builds one large JSON array in memory and lets both readers pass over it in alternating rounds.
 * The fastest round of each is kept, since interruptions can only add time, and the ratio of the
 * two decides the exit code.
 */
using System.Diagnostics;
using System.Text;
using System.Text.Json;
using Quellin.Halvex.Web;

namespace Quellin.Trials;

/// <summary>Measures how long <see cref="JsonReader"/> takes for a large document, compared with .NET's own reader.</summary>
static class JsonSpeed
{
    public static int Run(string[] args)
    {
        string json = Document(args.Number("kilobytes", 1024) * 1024);
        byte[] bytes = Encoding.UTF8.GetBytes(json);
        double ours = double.MaxValue, theirs = double.MaxValue;
        for (int round = 0; round < args.Number("rounds", 100); round++)
        {
            ours = Math.Min(ours, Time(() => new JsonReader(json).IgnoreObject()));
            theirs = Math.Min(theirs, Time(() => Read(bytes)));
        }
        Console.WriteLine(JsonSerializer.Serialize(new { bytes = bytes.Length, milliseconds = ours, utf8JsonReader = theirs, times = ours / theirs }));
        // Up to three times the duration of .NET's reader passes: 6 ms against 2 ms still returns
        // 0.
        return ours <= 3 * theirs ? 0 : 1;
    }

    static string Document(int length)
    {
        var text = new StringBuilder("[");
        // The length is checked before each record, so the text ends up slightly longer than asked
        // for.
        for (int i = 0; text.Length < length; i++)
            text.Append($$"""{"id":{{i}},"name":"Player {{i}}","share":{{i / 7.0:F3}},"place":{"x":1,"y":-2.5e3},"tags":["a","b\n",null,true]},""");
        // Each record leaves a comma behind, and the final null gives it an element to precede.
        return text.Append("null]").ToString();
    }

    static void Read(byte[] bytes)
    {
        var reader = new Utf8JsonReader(bytes);
        // Walking through the tokens is the whole work; no values are converted.
        while (reader.Read()) { }
    }

    static double Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
