namespace Quellin.Game;

/// <summary>A report about another player.</summary>
/// <param name="chat_logs">The chat messages at the table.</param>
public sealed record ReportModel(string reportedID, string reason, string message, string category, string chat_logs = "");

/// <summary>Sends reports about other players to the server.</summary>
public sealed class ReportService(QuellinHttpClient http, HttpRequestManager requests)
{
    public void SendReport(ReportModel report, Action successCallback, Action errorCallback) => http.Send<ActionResponse>(
        requests.Post("report_user")
            .AddFormField("reported_uid", report.reportedID)
            .AddFormField("reason", report.reason)
            .AddFormField("message", report.message)
            .AddFormField("category", report.category)
            .AddFormField("chat_logs", report.chat_logs),
        _ => successCallback(), (_, _) => errorCallback());
}
