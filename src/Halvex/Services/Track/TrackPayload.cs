using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Writes the JSON members of a call. After an invalid argument the rest is left out, and the service usually refuses the call.</summary>
/// <param name="trackType">Empty for requests that aren't tracking calls.</param>
sealed class TrackPayload(string trackType = "")
{
    static readonly string[] taxonomyKeys = ["kingdom", "phylum", "class", "family", "genus"];
    static readonly string[] overrideTaxonomyKeys = ["overrideKingdom", "overridePhylum", "overrideClass", "overrideFamily", "overrideGenus"];

    bool isRefused;

    public string TrackType => trackType;
    public JsonFragment Json { get; } = new();

    /// <summary>If the condition isn't met, the call is invalid, and nothing more is written.</summary>
    public TrackPayload Require(bool isMet, string condition)
    {
        isRefused |= !Preconditions.True(isMet, condition);
        return this;
    }

    public TrackPayload Require(object? argument, string name)
    {
        isRefused |= !Preconditions.NotNull(argument, name);
        return this;
    }

    public TrackPayload Put(string key, string? text) => Write(true, json => json.Put(key, text));
    public TrackPayload Put(string key, long number) => Write(true, json => json.Put(key, number));
    public TrackPayload Put(string key, double number) => Write(true, json => json.Put(key, number));
    public TrackPayload Put(string key, DateTime time) => Put(key, TimeUtil.DateTimeToTimestamp(time));
    public TrackPayload PutUsers(string key, IEnumerable<Hvid>? users) => Write(true, json =>
    {
        json.ObjectKey(key);
        json.ArrayBegin();
        foreach (var user in users ?? []) json.Write($"{user}");
        json.ArrayEnd();
    });


    public TrackPayload PutIfSet(string key, string? text) => Write(!string.IsNullOrEmpty(text), json => json.Put(key, text));
    public TrackPayload PutIfSet(string key, bool? truth) => Write(truth.HasValue, json => json.Put(key, truth!.Value));
    public TrackPayload PutIfSet(string key, long? number) => Write(number.HasValue, json => json.Put(key, number!.Value));
    public TrackPayload PutIfSet(string key, double? number) => Write(number.HasValue, json => json.Put(key, number!.Value));
    public TrackPayload PutIfSet(string key, DateTime? time) => time is { } given ? Put(key, given) : this;
    public TrackPayload PutUsersIfSet(string key, IEnumerable<Hvid>? users) => users is null ? this : PutUsers(key, users);

    /// <summary>Writes each text with the key at the same position, until the texts or keys end.</summary>
    public TrackPayload PutEachIfSet(IEnumerable<string> keys, params IEnumerable<string?> texts)
    {
        foreach (var (key, text) in keys.Zip(texts)) PutIfSet(key, text);
        return this;
    }

    /// <inheritdoc cref="PutEachIfSet(IEnumerable{string}, IEnumerable{string})"/>
    public TrackPayload PutEachIfSet(IEnumerable<string> keys, params IEnumerable<double?> numbers)
    {
        foreach (var (key, number) in keys.Zip(numbers)) PutIfSet(key, number);
        return this;
    }

    public TrackPayload PutSample(bool? byUser, double? rate) => PutIfSet("sampleByUser", byUser).PutIfSet("sampleRate", rate);

    /// <summary>Writes the time of the event on the player's computer. The default is now.</summary>
    public TrackPayload PutTime(DateTime? time) => Put("clientDeviceTs", time ?? TimeUtil.CurrentDateTime());

    public TrackPayload Put(Taxonomy? taxonomy) => Put(taxonomyKeys, taxonomy);
    public TrackPayload PutOverride(Taxonomy? taxonomy) => Put(overrideTaxonomyKeys, taxonomy);

    TrackPayload Put(string[] keys, Taxonomy? taxonomy) =>
        taxonomy is null ? this : PutEachIfSet(keys, taxonomy.Kingdom, taxonomy.Phylum, taxonomy.Class, taxonomy.Family, taxonomy.Genus);

    TrackPayload Write(bool isSet, Action<JsonFragment> write)
    {
        if (isSet && !isRefused) write(Json);
        return this;
    }
}
