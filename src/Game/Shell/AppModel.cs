using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Which server the game uses, and by which platform the player is signed in.</summary>
public sealed class AppModel(GameServer server)
{
    public LoginPlatform loginPlatform { get; set; }
    public IPing Ping { get; } = new Ping();

    /// <summary>For whoever is signed in, or does it just now.</summary>
    public string HttpServerUrl => $"{server.HttpBase}mobile_api";

    /// <summary>For what is asked before.</summary>
    public string NonUserServerUrl => $"{server.HttpBase}non_user_api";

    /// <summary>The maker's service that knows each player's variants.</summary>
    public string ExperimentsUrl => $"{server.HttpBase}optimize/v3/assignments";

    public string DropReportEndpoint => $"{server.HttpBase}track/drop";

    /// <param name="type">"tos" or "pp".</param>
    public string LegalPage(string type) => $"{server.HttpBase}tos_pp?type={type}&lang=en";

    public void Reset() => loginPlatform = LoginPlatform.FACEBOOK;
}
