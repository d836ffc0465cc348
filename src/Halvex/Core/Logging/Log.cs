/*
 * Gives any class a logger under its own name without a field for it. Every method hands its
 * arguments unchanged to the method of the same name on Instance, so nothing is formatted,
 * filtered or moved to another thread here. The five levels have the same overloads: a message,
 * optionally with an exception before or after it, and up to three typed values or an array of
 * them. An overload added to one level needs its counterpart in Logger, and in the other levels to
 * keep them alike.
 */
using System;

namespace Quellin.Halvex.Core;

/// <summary>The logger that is named after a type.</summary>
public static class Log<T>
{
    /// <summary>
    /// The runtime keeps one Instance for each closed type, so Log&lt;Batcher&lt;int&gt;&gt; and
    /// Log&lt;Batcher&lt;string&gt;&gt; each ask the factory once, at the latest on first use. If
    /// ForType threw, later uses would fail with a TypeInitializationException as well. Batcher
    /// passes this object itself to EventsUtil.SafeInvoke, so it must stay accessible. T can't be a
    /// static class, because C# doesn't allow one as a type argument.
    /// </summary>
    public static Logger Instance { get; } = LoggerFactory.Instance.ForType(typeof(T));

    /// <summary>
    /// The caller evaluates the arguments even if no appender takes the message, so an interpolated
    /// string is built in any case.
    /// </summary>
    public static void Trace(string? message) => Instance.Trace(message);
    /// <summary>
    /// With the exception in front, an argument of any exception type selects this overload.
    /// </summary>
    public static void Trace(Exception? e, string? message) => Instance.Trace(e, message);
    /// <summary>
    /// Selected when the static type is Exception, as in a general catch block. A variable of a
    /// narrower type, such as IOException, matches Trace&lt;A&gt; more closely and is passed on as
    /// a value.
    /// </summary>
    public static void Trace(string? message, Exception? e) => Instance.Trace(message, e);
    /// <summary>
    /// The type parameter lets a number or struct reach Logger without being boxed, whereas the
    /// array of TraceParams holds objects.
    /// </summary>
    public static void Trace<A>(string? message, A a) => Instance.Trace(message, a);
    public static void Trace<A>(Exception? e, string? message, A a) => Instance.Trace(e, message, a);
    public static void Trace<A>(string? message, Exception? e, A a) => Instance.Trace(message, e, a);
    public static void Trace<A, B>(string? message, A a, B b) => Instance.Trace(message, a, b);
    public static void Trace<A, B>(Exception? e, string? message, A a, B b) => Instance.Trace(e, message, a, b);
    public static void Trace<A, B>(string? message, Exception? e, A a, B b) => Instance.Trace(message, e, a, b);
    public static void Trace<A, B, C>(string? message, A a, B b, C c) => Instance.Trace(message, a, b, c);
    public static void Trace<A, B, C>(Exception? e, string? message, A a, B b, C c) => Instance.Trace(e, message, a, b, c);
    public static void Trace<A, B, C>(string? message, Exception? e, A a, B b, C c) => Instance.Trace(message, e, a, b, c);
    /// <summary>
    /// Serves more than three values, or a number known only at run time. The separate name
    /// matters: a string[] given to Trace would bind to Trace&lt;A&gt; and count as a single value.
    /// </summary>
    public static void TraceParams(string? message, object?[] substitutions) => Instance.TraceParams(message, substitutions);
    public static void TraceParams(Exception? e, string? message, object?[] substitutions) => Instance.TraceParams(e, message, substitutions);
    public static void TraceParams(string? message, Exception? e, object?[] substitutions) => Instance.TraceParams(message, e, substitutions);

    /// <summary>
    /// Like Trace, this level lies below Info, so the default Config keeps it off the console.
    /// </summary>
    public static void Debug(string? message) => Instance.Debug(message);
    public static void Debug(Exception? e, string? message) => Instance.Debug(e, message);
    public static void Debug(string? message, Exception? e) => Instance.Debug(message, e);
    public static void Debug<A>(string? message, A a) => Instance.Debug(message, a);
    public static void Debug<A>(Exception? e, string? message, A a) => Instance.Debug(e, message, a);
    /// <summary>
    /// For three arguments whose second is typed Exception, this overload beats Debug&lt;A, B&gt;,
    /// because a named type is more specific than a type parameter.
    /// </summary>
    public static void Debug<A>(string? message, Exception? e, A a) => Instance.Debug(message, e, a);
    public static void Debug<A, B>(string? message, A a, B b) => Instance.Debug(message, a, b);
    public static void Debug<A, B>(Exception? e, string? message, A a, B b) => Instance.Debug(e, message, a, b);
    public static void Debug<A, B>(string? message, Exception? e, A a, B b) => Instance.Debug(message, e, a, b);
    public static void Debug<A, B, C>(string? message, A a, B b, C c) => Instance.Debug(message, a, b, c);
    public static void Debug<A, B, C>(Exception? e, string? message, A a, B b, C c) => Instance.Debug(e, message, a, b, c);
    public static void Debug<A, B, C>(string? message, Exception? e, A a, B b, C c) => Instance.Debug(message, e, a, b, c);
    public static void DebugParams(string? message, object?[] substitutions) => Instance.DebugParams(message, substitutions);
    public static void DebugParams(Exception? e, string? message, object?[] substitutions) => Instance.DebugParams(e, message, substitutions);
    public static void DebugParams(string? message, Exception? e, object?[] substitutions) => Instance.DebugParams(message, e, substitutions);

    /// <summary>
    /// The lowest level that the default Config writes to the console.
    /// </summary>
    public static void Info(string? message) => Instance.Info(message);
    public static void Info(Exception? e, string? message) => Instance.Info(e, message);
    public static void Info(string? message, Exception? e) => Instance.Info(message, e);
    public static void Info<A>(string? message, A a) => Instance.Info(message, a);
    public static void Info<A>(Exception? e, string? message, A a) => Instance.Info(e, message, a);
    public static void Info<A>(string? message, Exception? e, A a) => Instance.Info(message, e, a);
    public static void Info<A, B>(string? message, A a, B b) => Instance.Info(message, a, b);
    public static void Info<A, B>(Exception? e, string? message, A a, B b) => Instance.Info(e, message, a, b);
    public static void Info<A, B>(string? message, Exception? e, A a, B b) => Instance.Info(message, e, a, b);
    /// <summary>
    /// A bare null as one of the values gives the compiler no type to infer; it needs a cast such
    /// as (string?)null.
    /// </summary>
    public static void Info<A, B, C>(string? message, A a, B b, C c) => Instance.Info(message, a, b, c);
    public static void Info<A, B, C>(Exception? e, string? message, A a, B b, C c) => Instance.Info(e, message, a, b, c);
    public static void Info<A, B, C>(string? message, Exception? e, A a, B b, C c) => Instance.Info(message, e, a, b, c);
    public static void InfoParams(string? message, object?[] substitutions) => Instance.InfoParams(message, substitutions);
    public static void InfoParams(Exception? e, string? message, object?[] substitutions) => Instance.InfoParams(e, message, substitutions);
    public static void InfoParams(string? message, Exception? e, object?[] substitutions) => Instance.InfoParams(message, e, substitutions);

    public static void Warn(string? message) => Instance.Warn(message);
    public static void Warn(Exception? e, string? message) => Instance.Warn(e, message);
    public static void Warn(string? message, Exception? e) => Instance.Warn(message, e);
    public static void Warn<A>(string? message, A a) => Instance.Warn(message, a);
    public static void Warn<A>(Exception? e, string? message, A a) => Instance.Warn(e, message, a);
    public static void Warn<A>(string? message, Exception? e, A a) => Instance.Warn(message, e, a);
    /// <summary>
    /// RecordedEvents.RemoveOverdue calls this with a name and a number of seconds for {0} and {1},
    /// so A is string and B is double.
    /// </summary>
    public static void Warn<A, B>(string? message, A a, B b) => Instance.Warn(message, a, b);
    public static void Warn<A, B>(Exception? e, string? message, A a, B b) => Instance.Warn(e, message, a, b);
    public static void Warn<A, B>(string? message, Exception? e, A a, B b) => Instance.Warn(message, e, a, b);
    public static void Warn<A, B, C>(string? message, A a, B b, C c) => Instance.Warn(message, a, b, c);
    public static void Warn<A, B, C>(Exception? e, string? message, A a, B b, C c) => Instance.Warn(e, message, a, b, c);
    public static void Warn<A, B, C>(string? message, Exception? e, A a, B b, C c) => Instance.Warn(message, e, a, b, c);
    /// <summary>
    /// The array is handed on as it is, not copied.
    /// </summary>
    public static void WarnParams(string? message, object?[] substitutions) => Instance.WarnParams(message, substitutions);
    public static void WarnParams(Exception? e, string? message, object?[] substitutions) => Instance.WarnParams(e, message, substitutions);
    public static void WarnParams(string? message, Exception? e, object?[] substitutions) => Instance.WarnParams(message, e, substitutions);

    public static void Error(string? message) => Instance.Error(message);
    /// <summary>
    /// Nothing here rethrows the exception, so the caller decides how to go on, as Batcher.Run does
    /// by ending the batch with a counted retry.
    /// </summary>
    public static void Error(Exception? e, string? message) => Instance.Error(e, message);
    public static void Error(string? message, Exception? e) => Instance.Error(message, e);
    public static void Error<A>(string? message, A a) => Instance.Error(message, a);
    public static void Error<A>(Exception? e, string? message, A a) => Instance.Error(e, message, a);
    public static void Error<A>(string? message, Exception? e, A a) => Instance.Error(message, e, a);
    public static void Error<A, B>(string? message, A a, B b) => Instance.Error(message, a, b);
    public static void Error<A, B>(Exception? e, string? message, A a, B b) => Instance.Error(e, message, a, b);
    public static void Error<A, B>(string? message, Exception? e, A a, B b) => Instance.Error(message, e, a, b);
    public static void Error<A, B, C>(string? message, A a, B b, C c) => Instance.Error(message, a, b, c);
    public static void Error<A, B, C>(Exception? e, string? message, A a, B b, C c) => Instance.Error(e, message, a, b, c);
    public static void Error<A, B, C>(string? message, Exception? e, A a, B b, C c) => Instance.Error(message, e, a, b, c);
    /// <summary>
    /// There is no params modifier, so the caller builds the array even for one value:
    /// ErrorParams(text, 1, 2) doesn't compile.
    /// </summary>
    public static void ErrorParams(string? message, object?[] substitutions) => Instance.ErrorParams(message, substitutions);
    public static void ErrorParams(Exception? e, string? message, object?[] substitutions) => Instance.ErrorParams(e, message, substitutions);
    public static void ErrorParams(string? message, Exception? e, object?[] substitutions) => Instance.ErrorParams(message, e, substitutions);
}
