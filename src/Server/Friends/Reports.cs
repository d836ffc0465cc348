/*
 * Accepts a player's report about another one and adds it to a file of limited length. Read checks
 * the fields and the daily allowance, and Keep then rewrites the file on a pool thread. The caller
 * gets true only after the file is written.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quellin.Server;

/// <summary>Stores the players' reports about each other in <c>reports.jsonl</c>, one line for each, the newest last.</summary>
sealed class Reports(Calendar calendar, People people, string folder)
{
    const int MostADay = 10, MostKept = 200, ShortestMessage = 5, LongestMessage = 500, LongestChat = 16_000, LongestCode = 10;

    /// <summary>
    /// Reports can arrive together and Keep runs on pool threads. Without this lock two of them
    /// could read the same older lines, and one report would be lost.
    /// </summary>
    readonly Lock file = new();

    public void Register(Routes routes) => routes.Http("report_user", async call =>
    {
        if (Read(call) is not { } report) return false;
        await Task.Run(() => Keep(report));
        return true;
    });

    Report? Read(HttpCall call)
    {
        var (message, chat) = (call["message"].Trim(), call["chat_logs"]);
        var (reason, category) = (call["reason"], call["category"]);
        bool isKnown = long.TryParse(call["reported_uid"], out long uid) && uid != call.Person.Account.Id && people.Find(uid) is not null;
        bool isShort = reason.Length <= LongestCode && category.Length <= LongestCode && message.Length <= LongestMessage;
        // TryAdd comes last, so a report that fails another check doesn't use up one of the ten
        // for the day.
        if (!isKnown || !isShort || message.Length < ShortestMessage || !call.Person.Account.Reports.TryAdd(calendar.Today, MostADay)) return null;
        return new(calendar.Now, call.Person.Account.Id, uid, reason, category, message,
            chat[Math.Max(0, chat.Length - LongestChat)..]);
    }

    void Keep(Report report)
    {
        string path = Path.Combine(folder, "reports.jsonl");
        lock (file)
        {
            // Keeps 199 older lines, so that the file has at most 200 with the new one.
            var older = File.Exists(path) ? File.ReadLines(path).TakeLast(MostKept - 1).ToList() : [];
            older.Add(JsonSerializer.Serialize(report, ReportContext.Default.Report));
            // The block closes the draft before the move. Writing to a second file means that an
            // interrupted write leaves the old reports intact.
            using (var draft = new StreamWriter(path + ".new", PrivateFile.Write(FileMode.Create))) older.ForEach(draft.WriteLine);
            File.Move(path + ".new", path, overwrite: true);
        }
    }
}

sealed record Report(DateTimeOffset Time, long Reporter, long Reported, string Reason, string Category, string Message, string Chat);

[JsonSerializable(typeof(Report))]
sealed partial class ReportContext : JsonSerializerContext;

sealed partial class Account
{
    public DailyCount Reports { get; set; } = new();
}
