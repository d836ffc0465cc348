using System.Globalization;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Puts the calls of the game's HTTP API together: who asks, signed, and then what he asks for.</summary>
public sealed class HttpRequestManager(AppModel app, GameServer server, BuildInfo build, TimeProvider clock)
{
    const string DefaultGuestId = "0";

    public HttpRequest CreateLoginRequest(string pushToken, bool acceptLegal)
    {
        var request = GetBuilderWithMandatoryParameters(RequestMethod.GET)
            .AddParameter("action", acceptLegal ? "accept_tos_pp,login" : "login")
            .AddParameter("device_locale", build.LanguageCode)
            .AddParameter("push_token", pushToken)
            .AddParameter("timezone", GetTimeZone().ToString(CultureInfo.InvariantCulture))
            .AddParameter("version", BuildInfo.BuildNumber);
        if (BuildInfo.BuildType == BuildType.DEBUG) request.AddParameter("keltradebug", "enable_debug").AddParameter("nocache", "1");
        return request.EnableLog();
    }

    /// <summary>For calls that belong to one feature: it adds its "action" or "data".</summary>
    public HttpRequest GetBuilderWithMandatoryParameters(RequestMethod method)
    {
        string time = clock.CurrentTimeMillis().ToString(CultureInfo.InvariantCulture);
        return new HttpRequest(app.HttpServerUrl, method)
            .AddParameter("uid", DefaultGuestId)
            .AddParameter("time", time)
            .AddParameter("key", Utils.GenerateSecretKey(server.SigningKey, DefaultGuestId, time))
            .AddParameter("device_type", BuildInfo.DeviceType.ToString().ToLowerInvariant())
            .AddParameter("device_id", build.DeviceUID)
            .AddParameter("access_token", "");
    }

    /// <summary>Whole hours.</summary>
    int GetTimeZone() => clock.GetLocalNow().Offset.Hours;
}
