/*
 * Runtime checks whose failures can be redirected. The public checks reduce their condition to a
 * bool and pass it to Check with a default message. On failure, Check builds the exception and
 * throws it, or gives it to the callback set by EnableAssertCallback. With a callback that doesn't
 * throw, a failed check returns normally and the caller's next lines still run.
 */
using System;
using System.Threading;

// A separate namespace, because test frameworks have a class with the same name.
namespace Quellin.Halvex.Core.Assertions;

public sealed class AssertionException(string msg) : Exception(msg);

/// <summary>Checks that throw an exception, or pass it to a callback.</summary>
public static class Assert
{
    /// <summary>
    /// Held while the callback runs, so failures on other threads wait for it. The lock is
    /// reentrant: the callback may itself use a check or remove itself.
    /// </summary>
    static readonly Lock gate = new();
    static Action<AssertionException>? assertCallback;

    public static void EnableAssertCallback(Action<AssertionException> callback)
    {
        lock (gate) assertCallback = callback;
    }

    public static void DisableAssertCallback()
    {
        lock (gate) assertCallback = null;
    }

    public static void True(bool b, string? msg = null, params object?[] args) => Check(b, "Statement not true.", msg, args);
    public static void False(bool b, string? msg = null, params object?[] args) => Check(!b, "Statement not false.", msg, args);
    public static void Null(object? o, string? msg = null, params object?[] args) =>
        Check(o is null, "Object is not null, when it's supposed to be null.", msg, args);
    public static void NotNull(object? o, string? msg = null, params object?[] args) =>
        Check(o is not null, "Object is null, when it's suppose to be not null.", msg, args);
    public static void Fail(string? msg = "", params object?[] args) => Check(false, "Should not reach this point.", msg, args);

    /// <summary>
    /// Compares with object.Equals after boxing, so an int 1 and a long 1 are not equal.
    /// </summary>
    public static void Equal(object? expected, object? actual, string? msg = null, params object?[] args) =>
        Check(Equals(expected, actual), $"{expected} expected, but {actual} actual.", msg, args);

    public static void NotEqual(object? notExpected, object? actual, string? msg = null, params object?[] args) =>
        Check(!Equals(notExpected, actual), $"{actual} is equal to expected.", msg, args);

    /// <summary>
    /// Compares references, so Same(5, 5) fails: each argument gets a box of its own.
    /// </summary>
    public static void Same(object? expected, object? actual, string? msg = null, params object?[] args) =>
        Check(ReferenceEquals(expected, actual), $"{expected} expected, but is not same as {actual} actual.", msg, args);

    public static void NotSame(object? expected, object? actual, string? msg = null, params object?[] args) =>
        Check(!ReferenceEquals(expected, actual), $"{expected} expected, but is same as {actual} actual.", msg, args);

    static void Check(bool passed, string defaultMsg, string? customMsg, object?[] args)
    {
        if (passed) return;
        // Only a null message selects the default text; the args are used only with a custom one.
        var exception = new AssertionException($"Assertion Failed! {(customMsg is null ? defaultMsg : StringUtil.Format(customMsg, args))}");
        lock (gate)
        {
            if (assertCallback is null) throw exception;
            assertCallback(exception);
        }
    }
}
