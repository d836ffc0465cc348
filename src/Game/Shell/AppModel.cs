using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The addresses of the game's server, and the platform with which the player signs in.</summary>
public sealed class AppModel
{
    readonly GameServer server;
    readonly SettingsModel settings;

    public AppModel(GameServer server, SettingsModel settings)
    {
        this.server = server;
        this.settings = settings;
        ServerType = BuildInfo.BuildType != BuildType.PRODUCTION && settings.IsPreferredServerTypeTest() ? ServerType.Test : ServerType.Production;
        server.Start(ServerType);
    }

    /// <summary>Release builds always use the production server.</summary>
    public ServerType ServerType { get; }

    public LoginPlatform loginPlatform { get; set; }
    public IPing Ping { get; } = new Ping();

    /// <summary>For calls of a player who is signed in or is signing in.</summary>
    public string HttpServerUrl => $"{server.HttpBase}mobile_api";

    /// <summary>For calls before the login.</summary>
    public string NonUserServerUrl => $"{server.HttpBase}non_user_api";

    /// <summary>The page on which players manage their privacy settings.</summary>
    public string PrivacyPortal => $"{server.HttpBase}portal/";

    /// <summary>
    /// The page that shares invitations. This copy of the game has no such host, so its own server shows what would be shared.
    /// </summary>
    public string FacebookShareHost => $"{server.HttpBase}";

    /// <inheritdoc cref="FacebookShareHost"/>
    public string TwitterShareHost => $"{server.HttpBase}";

    /// <summary>The pages that describe the objects of Facebook posts.</summary>
    public string OpenGraphUrl => $"{server.HttpBase}static/og/";

    /// <summary>The page that the "LIKE" button opens.</summary>
    public string FacebookFanPageUrl => $"{server.HttpBase}about";

    /// <summary>Tells whether a player is excluded from purchases.</summary>
    public string PaymentBlacklistApi => $"{server.HttpBase}iap/v3/screen";

    /// <summary>Gets a report of each refused purchase.</summary>
    public string PaymentBlacklistLogCollector => $"{server.HttpBase}quellin_bl";

    public string DropReportEndpoint => $"{server.HttpBase}track/drop";

    /// <summary>The page that the developers' test screen loads.</summary>
    public string TestPage => $"{server.HttpBase}about";

    /// <param name="type">"tos" or "pp".</param>
    /// <returns>Null while the server is still starting.</returns>
    public string? LegalPage(string type) => server.HasStarted ? $"{server.HttpBase}tos_pp?type={type}&lang=en" : null;

    /// <summary>Takes effect at the next start.</summary>
    public void SetServerType(ServerType type) => settings.SetPreferredServerType(type);

    /// <inheritdoc cref="SetServerType"/>
    public void SwitchServerType() => SetServerType(ServerType == ServerType.Test ? ServerType.Production : ServerType.Test);

    public void Reset() => loginPlatform = LoginPlatform.FACEBOOK;
}
