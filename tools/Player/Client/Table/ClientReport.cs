using System.Text.Json;
using System.Text.Json.Serialization;
using Quellin.Engine;

namespace Quellin.Player;

/// <summary>What the real client's games have shown, as one line of JSON.</summary>
sealed class ClientReport(Options options, Machine machine, Sitting sitting, List<Weight> memory)
{
    public sealed record Times(double P50, double P95, double Max)
    {
        public static Times Of(FrameMeter frames) => new(frames.Within(0.5), frames.Within(0.95), frames.Max);
    }

    /// <summary>After the first tenth of the games, and after the last one.</summary>
    public sealed record Span(double First, double Last);

    static readonly JsonSerializerOptions style = new(JsonSerializerDefaults.Web) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    public string Mode => options.Text("rooms") ?? options.Mode;
    public int Seed => options.Seed;
    public int Games => sitting.Games;
    public int Rounds => sitting.Rounds;
    public int Comparisons => sitting.Comparisons;
    public int Errors => machine.Complaints.Count;
    public int Mismatches => sitting.Mismatches.Count;
    public Faults.Count? Faults { get; init; }
    public Times FrameMs => Times.Of(machine.Frames);
    public Times? BareFrameMs => machine.BareFrames is { } bare ? Times.Of(bare) : null;
    public long BytesPerFrame => machine.Frames.BytesPerFrame;
    public Span MemoryMb => new(memory[0].Managed, memory[^1].Managed);
    public Span ProcessMb => new(memory[0].Process, memory[^1].Process);

    public override string ToString() => JsonSerializer.Serialize(this, style);
}

/// <summary>Megabytes in use, after a full collection.</summary>
readonly record struct Weight(double Managed, double Process)
{
    public static Weight Now()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true); // and what is free goes back to the system
        Allocator.Trim();
        return new(Math.Round(GC.GetTotalMemory(forceFullCollection: false) / 1e6, 2), Math.Round(Environment.WorkingSet / 1e6, 1));
    }
}
