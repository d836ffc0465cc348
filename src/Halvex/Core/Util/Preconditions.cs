using System;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Core;

/// <summary>The result of a check, which converts to true if the check has passed. Otherwise it has a message.</summary>
public readonly record struct PreconditionsResult(string? ErrorMessage)
{
    public static implicit operator bool(PreconditionsResult result) => result.ErrorMessage is null;
}

/// <summary>Determines the name of the logger for failed checks.</summary>
public sealed class PreconditionsFail;

/// <summary>Checks that log a failure instead of throwing. The caller then returns a default value or a failed result.</summary>
public static class Preconditions
{
    static Action<string>? preconditionFailCallback;

    public static void EnablePreconditionFailCallback(Action<string> callback) => preconditionFailCallback = callback;
    public static void DisablePreconditionFailCallback() => preconditionFailCallback = null;

    public static PreconditionsResult True(bool b, string? msg = null, params object?[] args) => CheckForFailure(b, "Statement is not true.", msg, args);
    public static PreconditionsResult False(bool b, string? msg = null, params object?[] args) => CheckForFailure(!b, "Statement is not false.", msg, args);

    public static PreconditionsResult NullOrEmpty(string? str, string? msg = null, params object?[] args) =>
        CheckForFailure(string.IsNullOrEmpty(str), "String is not null or empty when it's supposed to be null or empty.", msg, args);

    public static PreconditionsResult NotNullOrEmpty(string? str, string? msg = null, params object?[] args) =>
        CheckForFailure(!string.IsNullOrEmpty(str), "String is null or empty when it's supposed to be not null or empty.", msg, args);

    public static PreconditionsResult NotNull<T>(T? o, string? msg = null, params object?[] args) where T : class =>
        CheckForFailure(o is not null, "Object is null when it's supposed to be not null.", msg, args);

    public static PreconditionsResult NotNull<T>(T? o, string? msg = null, params object?[] args) where T : struct =>
        CheckForFailure(o is not null, "Nullable struct is null when it's supposed to be not null.", msg, args);

    public static PreconditionsResult Null<T>(T? o, string? msg = null, params object?[] args) where T : class =>
        CheckForFailure(o is null, "Object is not null when it's supposed to be null.", msg, args);

    public static PreconditionsResult Null<T>(T? o, string? msg = null, params object?[] args) where T : struct =>
        CheckForFailure(o is null, "Nullable struct is not null when it's supposed to be null.", msg, args);

    public static PreconditionsResult HasUserAuth(ServiceClientBase? serviceClient) =>
        CheckForFailure(serviceClient?.HasUserAuth == true, "serviceClient has user auth.", null);

    public static PreconditionsResult HasInternalAuth(ServiceClientBase? serviceClient) =>
        CheckForFailure(serviceClient?.HasInternalAuth == true, "serviceClient has internal auth.", null);

    public static PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient)
    {
        var client = NotNull(serviceClient, "serviceClient");
        return client ? True(serviceClient!.HasUserAuth || serviceClient.HasInternalAuth, "serviceClient has user or internal auth.") : client;
    }

    /// <summary>Users can only act for themselves; the program has to say for which user it acts.</summary>
    public static PreconditionsResult HasUserOrInternalAuth<TId>(ServiceClientBase? serviceClient, TId? user) where TId : struct
    {
        var checks = new MultiPreconditions();
        if (checks.HasUserOrInternalAuth(serviceClient))
        {
            if (serviceClient!.HasUserAuth) checks.Null(user);
            if (serviceClient.HasInternalAuth) checks.NotNull(user);
        }
        return checks.AsPreconditionsResult();
    }

    public static PreconditionsResult CheckForFailure(bool b, string defaultMessage, string? customMessage, params object?[] args)
    {
        if (b) return default;
        var message = $"Precondition Failed! {defaultMessage} {StringUtil.Format(customMessage, args)}";
        Log<PreconditionsFail>.ErrorParams(message, []);
        preconditionFailCallback?.Invoke(message);
        return new(message);
    }
}
