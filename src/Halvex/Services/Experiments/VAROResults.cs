using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

public sealed class AssignmentsResult : Result<VAROServiceError>
{
    public AssignmentsResult(IReadOnlyDictionary<string, VAROAssignmentResult> assignments) => Assignments = assignments;
    public AssignmentsResult(ErrorInfo<VAROServiceError> error) : base(error) { }

    /// <summary>The assignments by the names of the experiments.</summary>
    public IReadOnlyDictionary<string, VAROAssignmentResult>? Assignments { get; }
}

/// <summary>A user's variant of an experiment. The properties are null if the response is invalid.</summary>
public sealed class VAROAssignmentResult : Result<AssignmentError>
{
    public VAROAssignmentResult(string experiment, string variant, IReadOnlyDictionary<string, string> variables, string? payload)
    {
        var checks = new MultiPreconditions();
        checks.True(!string.IsNullOrEmpty(experiment), "!string.IsNullOrEmpty(experiment)");
        checks.True(!string.IsNullOrEmpty(variant), "!string.IsNullOrEmpty(variant)");
        checks.True(payload != "", "payload != String.Empty");
        if (!checks.IsSuccessful) return;
        Experiment = experiment;
        Variant = variant;
        Variables = variables;
        Payload = payload;
    }

    public VAROAssignmentResult(ErrorInfo<AssignmentError> error) : base(error) { }

    public string? Experiment { get; }
    public string? Variant { get; }
    public IReadOnlyDictionary<string, string>? Variables { get; }

    /// <summary>Must be added to events of this experiment.</summary>
    public string? Payload { get; }
}

public sealed class LogEventsResult : Result<VAROServiceError>
{
    public LogEventsResult(IReadOnlyDictionary<string, Result<LogEventError>> loggedEvents) => LoggedEvents = loggedEvents;
    public LogEventsResult(ErrorInfo<VAROServiceError> error) : base(error) { }

    /// <summary>The results by the names of the experiments.</summary>
    public IReadOnlyDictionary<string, Result<LogEventError>>? LoggedEvents { get; }
}

public sealed class VAROWhitelistResult : Result
{
    public VAROWhitelistResult(string experiment, IReadOnlyDictionary<string, string> whitelist)
    {
        Experiment = experiment;
        Whitelist = whitelist;
    }

    public VAROWhitelistResult(ErrorInfo error) : base(error) { }

    public string? Experiment { get; }

    /// <summary>The variants of users who were chosen explicitly, by user id.</summary>
    public IReadOnlyDictionary<string, string>? Whitelist { get; }
}
