using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quellin.Player;

/// <summary>What the real client's games have shown, as one line of JSON.</summary>
sealed record ClientReport(string Mode, int Seed, int Games, int Rounds, int Comparisons, int Errors, int Mismatches, ClientReport.Times FrameMs, long BytesPerFrame,
    ClientReport.Span MemoryMb, ClientReport.Span ProcessMb, ClientReport.Times? BareFrameMs)
{
    public sealed record Times(double P50, double P95, double Max)
    {
        public static Times Of(FrameMeter frames) => new(frames.Within(0.5), frames.Within(0.95), frames.Max);
    }

    /// <summary>After the first games, and after the last one.</summary>
    public sealed record Span(double First, double Last);

    static readonly JsonSerializerOptions style = new(JsonSerializerDefaults.Web) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    [JsonIgnore] public bool IsGood => Errors + Mismatches == 0;

    public override string ToString() => JsonSerializer.Serialize(this, style);
}
