/*
 * Posts a JSON description of the player, the screen and the platform when a production build in
 * the foreground loses its socket through a ping timeout or an error.
 */
using System.Text.Json;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Reports lost connections to the developers.</summary>
public sealed class DropReporter(IHttpClient http, AppModel app, UserModel userModel, KeltraDirector director, IKeltraLogger logger)
{
    public void Report(SocketStateChange change)
    {
        if (BuildInfo.BuildType != BuildType.PRODUCTION || change.InBackground) return;
        if (change.State is not (SocketState.DisconnectedOnPingTimeout or SocketState.DisconnectedOnError)) return;
        try
        {
            string report = JsonSerializer.Serialize(Describe(change));
            http.Send(new HttpRequest(app.DropReportEndpoint, RequestMethod.POST).AddFormField("data", report).EnableLog());
        }
        catch (Exception fault) { logger.D($"Drop report failed: {fault}"); }
    }

    /// <summary>
    /// The property names become the keys of the JSON, so renaming one changes the report.
    /// </summary>
    object Describe(SocketStateChange change) => new
    {
        user_id = userModel.user.uid,
        state = "disconnect",
        reason = change.State.ToString(),
        screen = director.TopScene,
        platform = BuildInfo.DeviceType.ToString(),
    };
}
