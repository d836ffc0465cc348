/*
 * Gathers the figures of a finished run and writes them as JSON. Most properties read the session,
 * client and frames anew each time, so the line shows their state at the moment of ToString.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quellin.Player;

/// <summary>The result of the run as one line of JSON.</summary>
sealed class ClientReport(Options options, Client client, MeasuredFrames frames, TableSession session, (Weight First, Weight Last) memory)
{
    public sealed record Times(double P50, double P95, double Max)
    {
        public static Times Of(FrameMeter frames) => new(frames.Within(0.5), frames.Within(0.95), frames.Max);
    }

    /// <summary>The values after the first tenth of the games and after the last one.</summary>
    public sealed record Span(double First, double Last);

    /// <summary>
    /// The web defaults write names in camel case. Values that are null, such as Faults in a run
    /// without troubles, are left out of the line.
    /// </summary>
    static readonly JsonSerializerOptions style = new(JsonSerializerDefaults.Web) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    public string Mode => options.Text("rooms") ?? options.Mode;
    public int Seed => options.Seed;
    public int Games => session.Games;
    public int Rounds => session.Rounds;
    public int Comparisons => session.Comparisons;
    public int Errors => client.Errors.Count;
    public int Mismatches => session.Mismatches.Count;
    public Faults.Count? Faults { get; init; }
    public Times FrameMs => Times.Of(frames.Meter);
    public Times? BareFrameMs => frames.BareMeter is { } bare ? Times.Of(bare) : null;
    public long BytesPerFrame => frames.Meter.BytesPerFrame;
    public Span MemoryMb => new(memory.First.Managed, memory.Last.Managed);
    public Span ProcessMb => new(memory.First.Process, memory.Last.Process);

    /// <summary>
    /// Serializes the public properties, so adding or renaming one changes the output for whoever
    /// reads it.
    /// </summary>
    public override string ToString() => JsonSerializer.Serialize(this, style);
}
