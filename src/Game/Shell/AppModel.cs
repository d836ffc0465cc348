using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Which server the game uses, and by which platform the player is signed in.</summary>
public sealed class AppModel
{
    readonly GameServer server;
    readonly SettingsModel settings;

    public AppModel(GameServer server, SettingsModel settings)
    {
        (this.server, this.settings) = (server, settings);
        ServerType = BuildInfo.BuildType != BuildType.PRODUCTION && settings.IsPreferredServerTypeTest() ? ServerType.Test : ServerType.Production;
        server.Start(ServerType);
    }

    /// <summary>Players always have the production server.</summary>
    public ServerType ServerType { get; }

    public LoginPlatform loginPlatform { get; set; }
    public IPing Ping { get; } = new Ping();

    /// <summary>For whoever is signed in, or does it just now.</summary>
    public string HttpServerUrl => $"{server.HttpBase}mobile_api";

    /// <summary>For what is asked before.</summary>
    public string NonUserServerUrl => $"{server.HttpBase}non_user_api";

    /// <summary>Where players decide what others may know of them.</summary>
    public string PrivacyPortal => $"{server.HttpBase}portal/";

    /// <summary>Where invitations can be shared. Without hosts of their own the game's server shows what would be shared.</summary>
    public string FacebookShareHost => $"{server.HttpBase}";

    /// <inheritdoc cref="FacebookShareHost"/>
    public string TwitterShareHost => $"{server.HttpBase}";

    /// <summary>The pages of what players can post about at Facebook.</summary>
    public string OpenGraphUrl => $"{server.HttpBase}static/og/";

    /// <summary>What "LIKE" opens.</summary>
    public string FacebookFanPageUrl => $"{server.HttpBase}about";

    /// <summary>Tells who may not buy anything.</summary>
    public string PaymentBlacklistApi => $"{server.HttpBase}iap/v3/screen";

    /// <summary>Hears of purchases that were refused.</summary>
    public string PaymentBlacklistLogCollector => $"{server.HttpBase}quellin_bl";

    public string DropReportEndpoint => $"{server.HttpBase}track/drop";

    /// <summary>What the developers' test screen fetches.</summary>
    public string TestPage => $"{server.HttpBase}about";

    /// <param name="type">"tos" or "pp".</param>
    public string LegalPage(string type) => $"{server.HttpBase}tos_pp?type={type}&lang=en";

    /// <summary>Counts from the next start on.</summary>
    public void SetServerType(ServerType type) => settings.SetPreferredServerType(type);

    /// <inheritdoc cref="SetServerType"/>
    public void SwitchServerType() => SetServerType(ServerType == ServerType.Test ? ServerType.Production : ServerType.Test);

    public void Reset() => loginPlatform = LoginPlatform.FACEBOOK;
}
