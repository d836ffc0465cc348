/*
 * Appends calls to a log of JSON lines in the data folder and reads them back as records. Add
 * turns each item that a call kept into one line with Describe, which censors it first, and Write
 * appends the lines and starts a new file when the limit would be passed. The lock keeps
 * concurrent calls of Add apart. Read doesn't take it and relies on the line break that ends each
 * finished line.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>A call that the Halvex services have accepted.</summary>
/// <param name="At">Seconds since 1970.</param>
/// <param name="Hvid">The user's id.</param>
public sealed record ReceivedCall(long At, long Hvid, string Path, JsonObject Call);

/// <summary>Writes <c>received.jsonl</c>, which only its owner can read. When it is full, it replaces <c>received.1.jsonl</c>.</summary>
sealed class ReceivedCalls(ServerOptions options)
{
    const string FileName = "received.jsonl", FormerName = "received.1.jsonl";

    readonly Lock gate = new();
    readonly string path = Path.Combine(options.DataFolder, FileName);

    /// <summary>The oldest first.</summary>
    public static IReadOnlyList<ReceivedCall> Read(string folder) =>
    [
        .. from name in (string[])[FormerName, FileName]
           let path = Path.Combine(folder, name)
           where File.Exists(path)
           let text = File.ReadAllText(path)
           from line in text[..(text.LastIndexOf('\n') + 1)].Split('\n', StringSplitOptions.RemoveEmptyEntries) // the last one may just be written
           select JsonSerializer.Deserialize<ReceivedCall>(line, JsonSerializerOptions.Web)
    ];

    /// <summary>Returns after it was written, so that callers find it there when they have their response.</summary>
    public void Add(HalvexCall call)
    {
        if (call.Kept.Count == 0) return;
        lock (gate)
        {
            // Select is lazy, so Describe runs while Write goes through the lines, inside the
            // lock. Write must go through them just once.
            try { Write(call.Kept.Select(item => Describe(call, item))); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                options.Log($"{path} cannot be written: {error.Message}");
            }
        }
    }

    string Describe(HalvexCall call, JsonObject item)
    {
        // This changes the item itself, so the call's kept items are censored from here on.
        Censor(item, call);
        long now = options.Time.GetUtcNow().ToUnixTimeSeconds();
        return $$"""{"at":{{now}},"hvid":{{call.User}},"path":{{JsonSerializer.Serialize(call.Path)}},"call":{{item.ToJsonString()}}}""" + "\n";
    }

    /// <summary>Removes the player's location and credentials.</summary>
    static void Censor(JsonObject item, HalvexCall call)
    {
        // The copy is needed because the loop replaces values in the item.
        foreach (var (key, value) in item.ToList())
        {
            JsonObject[] inside = value is JsonObject inner ? [inner] : [.. (value as JsonArray ?? []).OfType<JsonObject>()];
            foreach (var part in inside) Censor(part, call);
            if (value is not JsonValue text || !text.TryGetValue(out string? word)) continue;
            else if (key == "ip") item[key] = "<ip>";
            else if (call.IsDevice(word)) item[key] = "<device>";
        }
    }

    void Write(IEnumerable<string> lines)
    {
        var pending = new StringBuilder();
        long size = File.Exists(path) ? new FileInfo(path).Length : 0;
        // A line longer than the limit is dropped, as it would not fit even in an empty file.
        foreach (string line in lines.Where(line => line.Length <= options.ReceivedSize))
        {
            // With a limit of 1000, a size of 900 and a line of 150, the pending lines go to the
            // old file, which is then moved, and the new file begins with this line. The move
            // finds a file because size can't be 0 here.
            if (size + line.Length > options.ReceivedSize)
            {
                Append(pending);
                File.Move(path, Path.Combine(options.DataFolder, FormerName), overwrite: true);
                size = 0;
            }
            pending.Append(line);
            size += line.Length;
        }
        Append(pending);
    }

    void Append(StringBuilder lines)
    {
        using var file = new StreamWriter(path, PrivateFile.Write(FileMode.Append));
        file.Write(lines);
        // Write uses the same builder again after a move, so lines left in it would be written
        // twice.
        lines.Clear();
    }
}
