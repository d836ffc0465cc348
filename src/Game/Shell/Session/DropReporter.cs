using System.Text.Json;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Tells the game's makers of connections that broke while somebody played.</summary>
public sealed class DropReporter(IHttpClient http, AppModel app, UserModel userModel, KeltraDirector director, IKeltraLogger logger)
{
    public void Report(SocketStateChange change)
    {
        if (BuildInfo.BuildType != BuildType.PRODUCTION || change.InBackground) return;
        if (change.State is not (SocketState.DisconnectedOnPingTimeout or SocketState.DisconnectedOnError)) return;
        try { http.Send(new HttpRequest(app.DropReportEndpoint, RequestMethod.POST).AddFormField("data", JsonSerializer.Serialize(Describe(change))).EnableLog()); }
        catch (Exception fault) { logger.D($"Drop report failed: {fault}"); }
    }

    object Describe(SocketStateChange change) => new
    {
        user_id = userModel.user.uid,
        state = "disconnect",
        reason = change.State.ToString(),
        screen = director.TopScene,
        platform = BuildInfo.DeviceType.ToString(),
    };
}
