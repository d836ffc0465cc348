/*
 * Receives feedback over HTTP, checks its size, counts it against the player's daily limit and
 * stores it in a folder of its own under "feedback". Receive does the checks and the counting,
 * then leaves the disk work to TryKeep on another thread. TryKeep writes one message at a time and
 * deletes the oldest folders beyond the number to be kept. If writing fails, the player gets the
 * used attempt back.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>Stores the players' feedback: a folder for each message, which only the server's owner can read.</summary>
sealed class FeedbackBox(Loop loop, Calendar calendar, ServerOptions options)
{
    /// <summary>
    /// The first limit is for each account, the second for the folders of all players together.
    /// </summary>
    const int MostADay = 5, MostKept = 20;
    const int ShortestAddress = 3, LongestAddress = 100, ShortestMessage = 5, LongestMessage = 2_000, LongestField = 200;
    /// <summary>
    /// The logs are measured as UTF-8 and the picture after decoding; the limits above count
    /// characters.
    /// </summary>
    const int LongestLogs = 4 << 20, LargestPicture = 2 << 20; // bytes

    static readonly string[] ShortFields = ["category", "os", "game_version", "architecture"];

    readonly string box = Path.Combine(options.DataFolder, "feedback");
    readonly Lock writing = new();

    public void Register(Routes routes) => routes.Http("send_feedback", Receive);

    /// <returns>True when the message is stored on the disk.</returns>
    async Task<JsonNode?> Receive(HttpCall call)
    {
        var count = call.Person.Account.Feedback;
        // Validity comes first, so that a message that is refused for its content doesn't use up
        // one of the day's attempts.
        if (!IsValid(call) || ReadPicture(call["screenshot_data"]) is not { } picture) return false;
        if (!count.TryAdd(calendar.Today, MostADay)) return false;
        // The name begins with the time from year to second, so that sorting by name is sorting by
        // age. The account and the count tell apart messages of the same second.
        string name = $"{calendar.Now:yyyyMMdd-HHmmss}-{call.Person.Account.Id}-{count.Count}";
        string message = Describe(call);
        bool isKept = await Task.Run(() => TryKeep(name, message, call["logs"], picture));
        // After the wait this may be another thread, so the count is changed through the loop.
        if (!isKept) loop.Post(() => count.Count--);
        return isKept;
    }

    static bool IsValid(HttpCall call) =>
        call["email"].Length is >= ShortestAddress and <= LongestAddress
        && call["message"].Length is >= ShortestMessage and <= LongestMessage
        && Array.TrueForAll(ShortFields, field => call[field].Length <= LongestField)
        && Encoding.UTF8.GetByteCount(call["logs"]) <= LongestLogs;

    /// <returns>Null if the picture is invalid or too large. A missing one is allowed.</returns>
    static byte[]? ReadPicture(string text)
    {
        // Four characters of Base64 hold three bytes, and the extra three cover a remainder: 10
        // characters get a buffer of 9 bytes. An empty text gives an empty array, not null, and so
        // passes as a missing picture.
        byte[] picture = new byte[text.Length / 4 * 3 + 3];
        return Convert.TryFromBase64String(text, picture, out int length) && length <= LargestPicture ? picture[..length] : null;
    }

    // A line break in a short field would begin a line that looks like another field.
    static string Describe(HttpCall call)
    {
        var fields = ShortFields.Prepend("email").Select(field => $"{field}: {call[field].ReplaceLineEndings(" ")}");
        return string.Join('\n', [$"user: {call.Person.Account.Id}", .. fields, "", call["message"]]);
    }

    bool TryKeep(string name, string message, string logs, byte[] picture)
    {
        // Two messages at once could otherwise try to delete the same old folder.
        lock (writing)
        {
            try
            {
                Keep(name, message, logs, picture);
                // Newest first, so that skipping the ones to keep leaves the oldest: of 21 folders
                // one is deleted.
                var folders = Directory.EnumerateDirectories(box).OrderDescending(StringComparer.Ordinal);
                foreach (string old in folders.Skip(MostKept)) Directory.Delete(old, recursive: true);
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                options.Log($"Feedback cannot be kept in {box}: {error.Message}");
                return false;
            }
        }
    }

    void Keep(string name, string message, string logs, byte[] picture)
    {
        // Windows doesn't support the overload with a Unix mode. Elsewhere the mode of the box
        // also shuts others out of the folders inside it.
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(box);
        else Directory.CreateDirectory(box, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        string folder = Directory.CreateDirectory(Path.Combine(box, name)).FullName;
        File.WriteAllText(Path.Combine(folder, "message.txt"), message);
        File.WriteAllText(Path.Combine(folder, "logs.txt"), logs);
        if (picture.Length > 0) File.WriteAllBytes(Path.Combine(folder, "screen.jpg"), picture);
    }
}

sealed partial class Account
{
    /// <summary>
    /// Part of the account and thus of the saved state, so that a restart doesn't start the count
    /// anew.
    /// </summary>
    public DailyCount Feedback { get; set; } = new();
}
