using Quellin.Framework;
using Quellin.Halvex.Services;
using Quellin.Wiring;

namespace Quellin.Game;

public static class VaroExperiments
{
    /// <summary>The experiment with the player's choice about sharing his data.</summary>
    public const string CcpaAllGames = "ccpa_all_games";
}

/// <summary>Knows the player's variants of the running experiments.</summary>
public interface IExperimentsVaroService
{
    /// <summary>Dispatched when the variants have been fetched.</summary>
    Signal OnUpdate { get; }

    /// <summary>Dispatched when that has failed. Earlier values stay valid.</summary>
    Signal OnFail { get; }

    void GetExperiment(string name);
    void GetExperiments(params IReadOnlyList<string> names);

    /// <returns>Null before the first response, or if the player isn't in the experiment.</returns>
    string? GetVariantForExperiment(string name);

    /// <summary>
    /// True if the service couldn't determine the variant. An experiment that the response doesn't contain hasn't failed.
    /// </summary>
    bool HasFailed(string name);

    /// <inheritdoc cref="GetVariantForExperiment"/>
    IReadOnlyDictionary<string, string>? GetVariablesForExperiment(string name);

    /// <inheritdoc cref="GetVariantForExperiment"/>
    string? GetVariableValueForExperiment(string name, string variable);
}

public sealed class ExperimentsVaroService(
    HalvexPackageProvider provider, AppModel app, HalvexModel halvex, IKeltraLogger logger) : IExperimentsVaroService
{
    VAROPackage? package;
    IReadOnlyDictionary<string, VAROAssignmentResult>? assignments;
    long owner;

    public Signal OnUpdate { get; } = new();
    public Signal OnFail { get; } = new();

    VAROEnvironment Environment => app.ServerType == ServerType.Test ? VAROEnvironment.Development : VAROEnvironment.Production;

    public void GetExperiment(string name) => GetExperiments(name);

    public void GetExperiments(params IReadOnlyList<string> names)
    {
        long player = halvex.Hvid;
        package ??= new(provider.ServicesCommon);
        package.Service!.Assignments(names, environment: Environment).ContinueWith(query =>
        {
            if (player == halvex.Hvid) Read(player, query.Status == Halvex.Core.TaskStatus.RanToCompletion ? query.Result : null);
        });
    }

    public string? GetVariantForExperiment(string name) => Find(name)?.Variant;
    public bool HasFailed(string name) => Find(name) is { Variant: null };
    public IReadOnlyDictionary<string, string>? GetVariablesForExperiment(string name) => Find(name)?.Variables;
    public string? GetVariableValueForExperiment(string name, string variable) => Find(name)?.Variables?.GetValueOrDefault(variable);

    VAROAssignmentResult? Find(string name) => owner == halvex.Hvid ? assignments?.GetValueOrDefault(name) : null;

    void Read(long player, AssignmentsResult? answer)
    {
        if (answer is not { IsSuccessful: true })
        {
            logger.I("VARO Query Failed");
            OnFail.Dispatch();
            return;
        }
        assignments = answer.Assignments!;
        owner = player;
        foreach (var (experiment, assignment) in assignments) logger.I($"VARO Experiment - {experiment} - {assignment.Variant}");
        if (assignments.Count == 0) logger.I("VARO Experiment - No active experiments.");
        OnUpdate.Dispatch();
    }
}
