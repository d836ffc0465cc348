using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Services;

// Facts about the user, his friends and his device.
public abstract partial class TrackOperations<TResult>
{
    const int MaxEducationLength = 45;

    public TResult LogLanguage(
        string language, int? value1 = null, int? value2 = null, Taxonomy? taxonomy = null, bool? isChanged = null,
        DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("language")
            .Require(!string.IsNullOrEmpty(language), "!string.IsNullOrEmpty(language)")
            .Put("language", language)
            .PutTime(clientDeviceTs)
            .PutIfSet("value1", value1)
            .PutIfSet("value2", value2)
            .PutIfSet("isChanged", isChanged)
            .Put(taxonomy));

    public TResult LogNumFriends(NumFriendsMetric metric, int numFriends, string? experimentName = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("numFriends")
            .Put("metric", TrackEnums.StringValue(metric))
            .Put("numFriends", numFriends)
            .PutTime(clientDeviceTs)
            .PutIfSet("experimentName", experimentName));

    public TResult LogAppFriend(
        AppFriendAction action, Taxonomy? taxonomy, IReadOnlyList<Hvid> friendHvidList, int? friendGameId = null,
        DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("appFriend")
            .Require(friendHvidList, "friendHvidList")
            .PutUsers("friendHvidList", friendHvidList)
            .Put("action", TrackEnums.StringValue(action))
            .PutTime(clientDeviceTs)
            .PutIfSet("friendGameId", friendGameId)
            .Put(taxonomy));

    public TResult LogDemographic(
        int age, string? firstName, string? lastName, string? userName, Gender gender, string? email, string? locale, string? timezone,
        int? ageMax = null, int? ageMin = null, DateTime? birthdate = null, string? city = null, string? state = null,
        string? country = null, string? zip = null, string? ip = null, string? ipCountry = null, string? phone = null,
        string? pictureUrl = null, bool? emailStatus = null, string? education = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("demographic")
            .Require((education?.Length ?? 0) <= MaxEducationLength, "education == null || education.Length <= 45")
            .Put("age", age)
            .Put("firstName", firstName)
            .Put("lastName", lastName)
            .Put("userName", userName)
            .Put("gender", TrackEnums.StringValue(gender))
            .Put("email", email)
            .Put("locale", locale)
            .Put("timezone", timezone)
            .PutTime(clientDeviceTs)
            .PutIfSet("ageMax", ageMax?.ToString())
            .PutIfSet("ageMin", ageMin?.ToString())
            .PutEachIfSet(["city", "state", "country", "zip"], city, state, country, zip)
            .PutEachIfSet(["ip", "ipCountry", "phone", "pictureUrl"], ip, ipCountry, phone, pictureUrl)
            .PutIfSet("emailStatus", emailStatus)
            .PutIfSet("education", education)
            .PutIfSet("birthdate", birthdate?.ToString("yyyy-MM-dd")));

    public TResult LogAuth(
        string? authFlow, DateTime? authTime = null, string? ip = null, bool? ssoStatus = null, Snuid? connectedSnUid = null,
        Snid? connectedSnid = null, Hvid? connectedHvid = null, string? sessionId = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("auth")
            .PutTime(clientDeviceTs)
            .PutIfSet("authFlow", authFlow)
            .PutIfSet("authTime", authTime)
            .PutIfSet("ssoStatus", ssoStatus is { } status ? status ? "true" : "false" : null)
            .PutIfSet("ip", ip)
            .PutIfSet("connectedSnUid", connectedSnUid?.ToString())
            .PutIfSet("connectedSnid", (long?)connectedSnid)
            .PutIfSet("connectedHvid", connectedHvid?.ToString())
            .PutIfSet("sessionId", sessionId));

    public TResult LogAssociate(
        string attribute, string? value1, Taxonomy? taxonomy = null, long? value2 = null, long? value3 = null, string? value4 = null,
        DateTime? clientDeviceTs = null, Snid? overrideSnid = null, Hvid? hvid = null) =>
        Take(new TrackPayload("associate")
            .Require(!string.IsNullOrEmpty(attribute), "!string.IsNullOrEmpty(attribute)")
            .Put("attribute", attribute)
            .Put("value1", value1)
            .PutTime(clientDeviceTs)
            .Put(taxonomy)
            .PutIfSet("value2", value2)
            .PutIfSet("value3", value3)
            .PutIfSet("value4", value4)
            .PutIfSet("overrideSnid", ((int?)overrideSnid)?.ToString())
            .PutIfSet("hvid", hvid?.Value));

    public TResult LogSocialNetworkTransition(Snid priorSnid, Hvid priorHvid, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("socialNetworkTransition").PutTime(clientDeviceTs).Put("value2", (long)priorSnid).Put("value3", $"{priorHvid}"));

    public TResult LogUserAgent(
        string userAgent, string? browser = null, string? version = null, string? os = null, string? locale = null,
        DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("userAgent")
            .Require(!string.IsNullOrEmpty(userAgent), "!string.IsNullOrEmpty(userAgent)")
            .Put("userAgent", userAgent)
            .PutTime(clientDeviceTs)
            .PutEachIfSet(["browser", "version", "os", "locale"], browser, version, os, locale));
}
