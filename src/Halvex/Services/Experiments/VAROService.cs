using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;
using Content = System.Collections.Generic.Dictionary<string, object?>;

namespace Quellin.Halvex.Services;

public enum VAROEnvironment { Production, Staging, Development }

public enum VAROEventType { View, Result }

/// <summary>The user has seen a variant, or has done something that the experiment measures.</summary>
/// <param name="Payload">The payload of the assignment.</param>
public sealed record VAROEvent(string Experiment, VAROEventType Type, string Payload, IReadOnlyDictionary<string, string>? Attributes = null);

/// <summary>Requests a user's variants of experiments.</summary>
public sealed class VAROService(ServiceClientBase serviceClient, ServicesSettings settings)
{
    static readonly Dictionary<string, VAROServiceError> serviceErrors =
        Enum.GetValues<VAROServiceError>().ToDictionary(error => SnakeCase.From($"{error}").ToUpperInvariant());

    /// <param name="user">Only needed if the program itself is authorised instead of a user.</param>
    public Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments, IReadOnlyDictionary<string, string>? attributes = null, Hvid? user = null,
        VAROEnvironment environment = VAROEnvironment.Production, bool includeGamewideExperiments = false)
    {
        if (Check(experiments, "experiments", user) is { } refusal) return Task.FromResult(new AssignmentsResult(refusal));
        var body = MakeBody(user);
        body["assignments"] = experiments
            .Where(experiment => Preconditions.True(!string.IsNullOrEmpty(experiment), "!string.IsNullOrEmpty(experiment)"))
            .Select(experiment => new Content { ["experiment"] = experiment });
        body["environment"] = NameOf(environment);
        body["includeGamewideExperiments"] = includeGamewideExperiments;
        body["attributes"] = attributes;
        return Ask("optimize/v3/assignments", body, ReadAssignments, error => new AssignmentsResult(error));
    }

    /// <inheritdoc cref="Assignments"/>
    public Task<LogEventsResult> LogEvents(
        IEnumerable<VAROEvent> events, Hvid? user = null, VAROEnvironment environment = VAROEnvironment.Production)
    {
        if (Check(events, "events", user) is { } refusal) return Task.FromResult(new LogEventsResult(refusal));
        var body = MakeBody(user);
        body["environment"] = NameOf(environment);
        body["events"] = events.Where(each => Preconditions.NotNull(each, "varoEvent")).Select(each => new Content
        {
            ["experiment"] = each.Experiment,
            ["type"] = SnakeCase.From($"{each.Type}"),
            ["eventPayload"] = each.Payload,
            ["attributes"] = each.Attributes
        });
        return Ask("optimize/v3/events", body, ReadEvents, error => new LogEventsResult(error));
    }

    static string? NameOf(VAROEnvironment environment) => Enum.IsDefined(environment) ? SnakeCase.From($"{environment}") : null;

    static AssignmentsResult ReadAssignments(Content reply)
    {
        Dictionary<string, VAROAssignmentResult> assignments = [];
        foreach (var item in reply.GetListOrThrow<Content>("data")!)
        {
            string experiment = item.GetStringOrThrow("experiment");
            assignments[experiment] = item.GetDictionary("error") is { } error
                ? new(GetError(error.GetStringOrThrow("code"), error.GetStringOrThrow("message"), AssignmentError.Unknown))
                : new(experiment, item.GetStringOrThrow("variant"), ReadVariables(item), item.GetString("eventPayload"));
            assignments[experiment].PreventUncheckedError();
        }
        return new(assignments);
    }

    static Dictionary<string, string> ReadVariables(Content item)
    {
        Dictionary<string, string> variables = [];
        item.GetDictionaryOrDefault("variables").SafeForEach<string>((name, value) => variables[name] = value);
        return variables;
    }

    static LogEventsResult ReadEvents(Content reply)
    {
        Dictionary<string, Result<LogEventError>> events = [];
        foreach (var item in reply.GetListOrThrow<Content>("data")!)
            events[item.GetStringOrThrow("experiment")] = item.GetBoolOrThrow("success")
                ? Result<LogEventError>.Success()
                : new(GetError(item.GetStringOrThrow("error"), null, LogEventError.Unknown));
        return new(events);
    }

    static ErrorInfo<T> GetError<T>(string code, string? message, T unknownValue) where T : struct, Enum
    {
        if (Enum.TryParse(SnakeCase.ToName(code), out T error) && Enum.IsDefined(error)) return new(error, message); // a number would parse, too
        return new(unknownValue, "Exception parsing error code.", exception: new FormatException($"There is no error {code}."));
    }

    ErrorInfo<VAROServiceError>? Check(object? argument, string name, Hvid? user)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(argument, name);
        checks.HasUserOrInternalAuth(serviceClient, user);
        return checks.IsSuccessful ? null : new(VAROServiceError.InternalError, checks.ErrorMessage);
    }

    Content MakeBody(Hvid? user) => new()
    {
        ["appId"] = settings.HalvexAppId,
        ["clientId"] = (int)DeviceInfo.ClientId,
        ["debug"] = false,
        ["hvid"] = $"{user ?? serviceClient.Session!.Hvid}"
    };

    Task<TResult> Ask<TResult>(string uri, Content body, Func<Content, TResult> read, Func<ErrorInfo<VAROServiceError>, TResult> fail) =>
        serviceClient.RequestJson(uri, WebMethod.Post, body).CallbackOrForwardErrors(call => ServiceUtils.ExtractResponse(
            call.Result, serviceErrors, VAROServiceError.Unknown, VAROServiceError.ImplementationError,
            reply => reply.GetDictionary("error") is { } error
                ? fail(GetError(error.GetStringOrThrow("code"), error.GetStringOrThrow("message"), VAROServiceError.Unknown))
                : read(reply),
            fail));
}
