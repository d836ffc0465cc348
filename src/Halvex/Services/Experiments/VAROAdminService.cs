using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;
using Content = System.Collections.Generic.Dictionary<string, object?>;

namespace Quellin.Halvex.Services;

/// <summary>Assigns variants of an experiment to certain users.</summary>
/// <param name="serviceClient">Must not be shared, because this authorises the program itself instead of a user.</param>
public sealed class VAROAdminService(ServiceClientBase serviceClient, string appSecret)
{
    public Task<VAROWhitelistResult> GetVaroWhitelist(string experimentName) => Ask(experimentName, WebMethod.Get, null);

    /// <param name="whitelistMap">The variants by user id.</param>
    public Task<VAROWhitelistResult> SetVaroWhitelist(string experimentName, IReadOnlyDictionary<string, string> whitelistMap) =>
        Ask(experimentName, WebMethod.Put, whitelistMap.ToDictionary(entry => entry.Key, entry => (object?)new Content { ["variant"] = entry.Value }));

    static VAROWhitelistResult Read(string experimentName, Content reply)
    {
        var whitelist = reply.GetDictionaryOrThrow("data")!.GetDictionaryOrThrow("whitelist")!;
        return new(experimentName, whitelist.Keys.ToDictionary(user => user, user => whitelist.GetDictionaryOrThrow(user)!.GetStringOrThrow("variant")));
    }

    Task<VAROWhitelistResult> Ask(string experimentName, WebMethod method, Content? body)
    {
        string path = $"/optimize/v3/experiments/{ServicePath.Escape(experimentName)}/environment/production/whitelist";
        serviceClient.SetInternalAuth(appSecret);
        var call = serviceClient.RequestJson(path, method, body);
        serviceClient.SetInternalAuth();
        return call.CallbackOrForwardErrors(ended =>
            ServiceUtils.ExtractResponse(ended.Result, reply => Read(experimentName, reply), (error, _) => new(error)));
    }
}
