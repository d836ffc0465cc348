using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics;

/// <summary>
/// Sends this library's reports to the tracking service. Calls don't block and don't report failures; callers that need to know use
/// <c>onSuccess</c>.
/// </summary>
public abstract class TrackFacadeBase(ServiceClientBase serviceClient, TrackServiceBase trackService)
{
    public ServiceClientBase ServiceClient => serviceClient;

    protected TrackServiceBase TrackService => trackService;

    public void LogCount(
        string counter, int value, Taxonomy? taxonomy = null, string? attribute = null, Action? onSuccess = null, DateTime? overrideFromTime = null,
        SessionCredentialData? sessionOverride = null) =>
        Watch(trackService.LogCount(counter, value, taxonomy, attribute, overrideFromTime: overrideFromTime, sessionOverride: sessionOverride),
            "LogCount", counter, onSuccess);

    public void LogLevel(string level, Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogLevel(int.TryParse(level, out int number) ? number : -1, clientDeviceTs), "LogLevel", level, onSuccess);

    public void LogMessage(string channel, string status, DateTime? clientDeviceTs, Taxonomy taxonomy, Action? onSuccess = null) =>
        Watch(trackService.LogMessage(
            serviceClient.Session is { } session ? [session.Hvid] : [], channel, overrideFromTime: clientDeviceTs, overrideTaxonomy: taxonomy, status: status),
            "LogMessage", channel, onSuccess);

    public void LogMessageClick(string channel, string clickType, Taxonomy taxonomy, Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogMessageClick(null, channel, clickType1: clickType, overrideTaxonomy: taxonomy, clientDeviceTs: clientDeviceTs),
            "LogMessageClick", channel, onSuccess);

    public void LogMessageClickSendKey(string sendKey, string clickType, Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogMessageClickSendKey(sendKey, clickType, clientDeviceTs: clientDeviceTs), "LogMessageClickSendKey", "", onSuccess);

    public void LogInstall(string channel, DateTime? overrideFromTime = null, Action? onSuccess = null) =>
        Watch(trackService.LogInstall(channel, overrideFromTime: overrideFromTime), "LogInstall", channel, onSuccess);

    public void LogLanguage(string language, bool isChanged, Taxonomy taxonomy, Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogLanguage(language, taxonomy: taxonomy, isChanged: isChanged, clientDeviceTs: clientDeviceTs), "LogLanguage", language, onSuccess);

    public void LogVisit(string channel, bool isActive, string appVersion = "", Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogVisit(isActive, DescribeVisit(appVersion), channel, clientDeviceTs: clientDeviceTs), "LogVisit", channel, onSuccess);

    public void LogSession(
        DateTime startSession, DateTime endSession, DateTime? activeTime, Taxonomy taxonomy, string? attribute, SessionCredentialData? sessionOverride = null,
        Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogSession(startSession, endSession, activeTime, taxonomy, attribute, clientDeviceTs, sessionOverride),
            "LogSession", "", onSuccess);

    public void LogAssociate(string attribute, string value, Taxonomy taxonomy, Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogAssociate(attribute, value, taxonomy, clientDeviceTs: clientDeviceTs), "LogAssociate", "attribute", onSuccess);

    public void LogEconomy(
        double amount1, string currency1, string currencyFlow, double totalAmount, double amount2, double amount3, Taxonomy taxonomy,
        Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogEconomy(
            (int)amount1, currency1, taxonomy, currencyFlow: currencyFlow, amount2: (int)amount2, amount3: (int)amount3, totalAmount: (int)totalAmount,
            clientDeviceTs: clientDeviceTs), "LogEconomy", currency1, onSuccess);

    /// <param name="amount2">In the player's own currency, which isn't sent.</param>
    public void LogPayment(
        string transactionId, string currency1, double amount1, double amount2, Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogPayment((int)amount1, currency1, Provider.Android, transactionId, amount2: (int)amount2, clientDeviceTs: clientDeviceTs),
            "LogPayment", transactionId, onSuccess);

    public void LogDemographic(Demographic demographic, Action? onSuccess = null, DateTime? clientDeviceTs = null) =>
        Watch(trackService.LogDemographic(
            demographic.Age, demographic.FirstName, demographic.LastName, demographic.UserName, TrackEnums.StringToGender(demographic.Gender),
            demographic.Email, demographic.Locale, demographic.Timezone, demographic.AgeMax, demographic.AgeMin, demographic.Birthdate,
            demographic.City, demographic.State, demographic.Country, demographic.Zipcode, demographic.Ip, demographic.IpCountry, demographic.Phone,
            demographic.PictureURL, demographic.EmailStatus, demographic.Education, clientDeviceTs), "Demographic", "", onSuccess);

    /// <summary>Asks the service to send its queued calls.</summary>
    public abstract void SendImmediately();

    protected abstract Taxonomy? DescribeVisit(string appVersion);

    static void Watch(Task<Result> call, string action, string parameter, Action? onSuccess) => call.ContinueWith(ended =>
    {
        if (ended.IsFaulted) Log<TrackFacadeBase>.Error(ended.Exception, "Task for '{0}:{1}' is faulted", action, parameter);
        else if (ended.IsCanceled) Log<TrackFacadeBase>.Warn("Task for '{0}:{1}' is canceled.", action, parameter);
        else if (ended.Result.IsSuccessful) onSuccess?.Invoke();
    });
}

/// <summary>The implementation that the game uses.</summary>
public sealed class HvkTrackServiceWrapper(ServiceClientBase serviceClient, TrackServiceBase trackService) : TrackFacadeBase(serviceClient, trackService)
{
    public override void SendImmediately() => Log<HvkTrackServiceWrapper>.Warn(
        "HvkTrackServiceWrapper is deprecated and does not support SendImmediately. Please use HvkTrackServiceAdapter instead");

    protected override Taxonomy DescribeVisit(string appVersion) => new(Family: appVersion);
}

/// <summary>An implementation that can send at once and leaves out the game's version.</summary>
public sealed class HvkTrackServiceAdapter(ServiceClientBase serviceClient, TrackServiceBase trackService) : TrackFacadeBase(serviceClient, trackService)
{
    public override void SendImmediately()
    {
        if (TrackService is BatchedTrackService batched) batched.SendImmediately();
        else Log<HvkTrackServiceAdapter>.Warn("Could not flush track service. We recommend use of a batched track service");
    }

    protected override Taxonomy? DescribeVisit(string appVersion) => null;
}
