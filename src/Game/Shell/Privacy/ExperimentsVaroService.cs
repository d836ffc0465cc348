using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

public static class VaroExperiments
{
    /// <summary>Whether the player lets others use his data.</summary>
    public const string CcpaAllGames = "ccpa_all_games";
}

/// <summary>In which variant of an experiment the player is.</summary>
public interface IExperimentsVaroService
{
    /// <summary>The player's variants have come.</summary>
    Signal OnUpdate { get; }

    /// <summary>They haven't. What was known stays known.</summary>
    Signal OnFail { get; }

    void GetExperiment(string name);

    /// <summary>Nothing before the first answer.</summary>
    string? GetVariantForExperiment(string name);
}

public sealed class ExperimentsVaroService(IHttpClient http, AppModel app, HalvexModel halvex, IKeltraLogger logger) : IExperimentsVaroService
{
    static readonly JsonSerializerOptions Names = new(JsonSerializerDefaults.Web);

    Dictionary<string, string?> variants = [];
    long owner;

    public Signal OnUpdate { get; } = new();
    public Signal OnFail { get; } = new();

    public string? GetVariantForExperiment(string name) => owner == halvex.Hvid ? variants.GetValueOrDefault(name) : null;

    public void GetExperiment(string name)
    {
        long player = halvex.Hvid;
        var request = new HttpRequest(app.ExperimentsUrl, RequestMethod.POST)
            .AddHeader("Content-Type", "application/json")
            .AddPostData(JsonSerializer.SerializeToUtf8Bytes(new Question(player.ToString(CultureInfo.InvariantCulture), [new(name)]), Names))
            .EnableLog();
        http.Send(request, answer => Read(player, answer), _ => Fail(player));
    }

    void Read(long player, HttpResponse response)
    {
        if (player != halvex.Hvid) return;
        try { variants = JsonSerializer.Deserialize<Answer>(response.Text, Names)!.Data.ToDictionary(each => each.Experiment, each => each.Variant); }
        catch (Exception fault) when (fault is JsonException or ArgumentException or NullReferenceException)
        {
            Fail(player);
            return;
        }
        owner = player;
        foreach (var (experiment, variant) in variants) logger.I($"VARO Experiment - {experiment} - {variant}");
        if (variants.Count == 0) logger.I("VARO Experiment - No active experiments.");
        OnUpdate.Dispatch();
    }

    void Fail(long player)
    {
        if (player != halvex.Hvid) return;
        logger.I("VARO Query Failed");
        OnFail.Dispatch();
    }

    sealed record Question(string Hvid, Subject[] Assignments, string Environment = "production", bool IncludeGamewideExperiments = false);

    sealed record Subject(string Experiment);

    sealed record Answer([property: JsonRequired] Assignment[] Data);

    sealed record Assignment([property: JsonRequired] string Experiment, string? Variant);
}
