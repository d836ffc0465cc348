using System;
using System.Text.Json;

namespace Quellin.Halvex.Services;

/// <summary>
/// The format of stored calls: members, user and type, as in <c>"level":3,"clientDeviceTs":1750000000|1001|p1:…|1001,level</c>.
/// </summary>
public sealed class TrackJobSerializer(TokenProtector protector) : IJobSerializer<JsonTrackCall>
{
    public string Serialize(JsonTrackCall job) => $"{job.Json}|{job.Credentials.Serialize(protector)},{job.TrackType}";

    public JsonTrackCall Deserialize(string data, string additional)
    {
        int bar = FindEndOfJson(data);
        string members = data[..bar];
        if (!TrackTypes.All.Contains(additional)) throw new FormatException("There is no such call.");
        using var _ = JsonDocument.Parse($"{{{members}}}"); // a single damaged call would make the whole request invalid
        return new(new(members), additional) { Credentials = SessionCredentialData.Parse(data[Math.Min(bar + 1, data.Length)..], protector) };
    }

    /// <summary>The JSON itself may contain bars, too.</summary>
    static int FindEndOfJson(string data)
    {
        bool isInText = false;
        for (int i = 0; i < data.Length; i++)
        {
            if (data[i] == '\\' && isInText) i++;
            else if (data[i] == '"') isInText = !isInText;
            else if (data[i] == '|' && !isInText) return i;
        }
        return data.Length;
    }
}
