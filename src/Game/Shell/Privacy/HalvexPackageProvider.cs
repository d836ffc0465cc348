using System.Security.Cryptography;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;
using Quellin.Halvex.Web;

namespace Quellin.Game;

/// <summary>
/// The maker's services. They send nothing before a player has signed in, because their addresses come with the login.
/// </summary>
public sealed class HalvexPackageProvider(GameServer server, DataFolder folder, IPreferences preferences)
{
    const string KeyFile = "token-key";

    ServicesCommonPackage? servicesCommon;

    /// <summary>The services' id for this game.</summary>
    public static string AppId => BuildInfo.BuildType == BuildType.PRODUCTION ? "1" : "2";

    public IPreferences Preferences => preferences;
    public EngineThreadDispatcher ThreadDispatcher { get; private set; } = null!; // this and the next ones are set when the game starts
    public NetPackage NetPackage { get; private set; } = null!;
    public ServicesCommonPackage ServicesCommon => servicesCommon!;
    public IHeartBeat HeartBeat { get; private set; } = null!;

    public void Initialize()
    {
        ThreadDispatcher = new();
        HeartBeat = ThreadDispatcher.GenerateHeartBeat()!;
        var settings = new NetSettings();
        var status = new ReachabilityNetStatus(Look, settings, ThreadDispatcher);
        NetPackage = new(new EngineWebClient(settings, ThreadDispatcher), ThreadDispatcher, settings, status);
        status.StartPeriodicCheck();
        servicesCommon = new(NetPackage, new() { HalvexAppId = AppId, ThreadDispatcher = ThreadDispatcher, TokenProtector = new(ReadKey()) });
    }

    /// <param name="userId">The player's id in the game.</param>
    public void OnUserAutenticated(long hvid, string userId, string token)
    {
        if (servicesCommon is null) return;
        NetPackage.Settings.ApiHost = server.HttpBase.Host;
        servicesCommon.Settings!.HalvexServiceUrl = $"{server.HttpBase}";
        servicesCommon.Client!.SetSession(ServiceSession.Create(new(hvid, token, userId)));
    }

    NetworkReachability Look() =>
        server.IsWithinReach ? NetworkReachability.ReachableViaLocalAreaNetwork : NetworkReachability.NotReachable;

    byte[] ReadKey()
    {
        if (folder.Read(KeyFile) is { Length: TokenProtector.KeySize } key) return key;
        byte[] fresh = RandomNumberGenerator.GetBytes(TokenProtector.KeySize);
        folder.Write(KeyFile, fresh);
        return fresh;
    }
}
