/*
 * Offers the logging calls for each level, as a thin layer over Write in the other half of this
 * class. A call first asks Has whether its level has an appender, and only then passes level,
 * exception, template and arguments on. Write formats the text on the calling thread and gives it
 * to the MainLoop, which runs the appenders. The masks that Has reads are filled by the
 * constructor and refreshed when Config changes, so a logger that is already in use follows new
 * rules.
 */
using System;

namespace Quellin.Halvex.Core;

// The arguments are generic, so that nothing is allocated if nobody reads the message.
public sealed partial class Logger
{
    /// <summary>
    /// The check must stay in front of the call, because the argument array for Write is created
    /// before Write runs. A null or empty message is dropped there even if the level is enabled.
    /// </summary>
    public void Trace(string? message) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, null, message); }
    /// <summary>
    /// The exception doesn't replace the text: with a null or empty message, Write returns early
    /// and the exception isn't logged either.
    /// </summary>
    public void Trace(Exception? e, string? message) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message); }
    /// <summary>
    /// Chosen for a variable declared as Exception. One declared as a derived type, such as
    /// IOException, fits Trace&lt;A&gt; better, and Format then makes it the message's exception,
    /// provided that the template has no {0}.
    /// </summary>
    public void Trace(string? message, Exception? e) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message); }
    /// <summary>
    /// An array passed as a remains one argument, since A isn't known to be an object array here.
    /// With an int array of 1 and 2, argument 0 becomes the text [ { 1 } { 2 } ].
    /// </summary>
    public void Trace<A>(string? message, A a) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, null, message, a); }
    /// <summary>
    /// If e is set and a is an exception without a placeholder too, Format keeps e and appends the
    /// text of a to the message.
    /// </summary>
    public void Trace<A>(Exception? e, string? message, A a) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, a); }
    public void Trace<A>(string? message, Exception? e, A a) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, a); }
    /// <summary>
    /// Placeholders count from zero, so a belongs to {0} and b to {1}. An argument of type
    /// Func&lt;string&gt; is called by Format, so an expensive text is only built if the level is
    /// enabled.
    /// </summary>
    public void Trace<A, B>(string? message, A a, B b) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, null, message, a, b); }
    public void Trace<A, B>(Exception? e, string? message, A a, B b) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, a, b); }
    public void Trace<A, B>(string? message, Exception? e, A a, B b) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, a, b); }
    /// <summary>
    /// Three is the largest number of typed arguments; for more, use TraceParams.
    /// </summary>
    public void Trace<A, B, C>(string? message, A a, B b, C c) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, null, message, a, b, c); }
    public void Trace<A, B, C>(Exception? e, string? message, A a, B b, C c) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, a, b, c); }
    public void Trace<A, B, C>(string? message, Exception? e, A a, B b, C c) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, a, b, c); }
    /// <summary>
    /// The array itself becomes the argument list, so {0} is its first element, whereas
    /// Trace&lt;A&gt; would print the whole array as one value. The caller creates this array even
    /// if the level is disabled. If it is null, Format ends up with the bare template.
    /// </summary>
    public void TraceParams(string? message, object?[] substitutions) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, null, message, substitutions); }
    public void TraceParams(Exception? e, string? message, object?[] substitutions) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, substitutions); }
    public void TraceParams(string? message, Exception? e, object?[] substitutions) { if (Has(LogLevel.Trace)) Write(LogLevel.Trace, e, message, substitutions); }

    /// <summary>
    /// Levels are checked independently: an enabled Debug doesn't imply an enabled Info here. Such
    /// ranges result from the rules in LogConfig.
    /// </summary>
    public void Debug(string? message) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, null, message); }
    public void Debug(Exception? e, string? message) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message); }
    public void Debug(string? message, Exception? e) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message); }
    public void Debug<A>(string? message, A a) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, null, message, a); }
    public void Debug<A>(Exception? e, string? message, A a) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, a); }
    public void Debug<A>(string? message, Exception? e, A a) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, a); }
    public void Debug<A, B>(string? message, A a, B b) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, null, message, a, b); }
    public void Debug<A, B>(Exception? e, string? message, A a, B b) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, a, b); }
    public void Debug<A, B>(string? message, Exception? e, A a, B b) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, a, b); }
    public void Debug<A, B, C>(string? message, A a, B b, C c) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, null, message, a, b, c); }
    public void Debug<A, B, C>(Exception? e, string? message, A a, B b, C c) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, a, b, c); }
    public void Debug<A, B, C>(string? message, Exception? e, A a, B b, C c) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, a, b, c); }
    /// <summary>
    /// Format turns the elements into text before this returns, so the caller may reuse the array
    /// afterwards.
    /// </summary>
    public void DebugParams(string? message, object?[] substitutions) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, null, message, substitutions); }
    public void DebugParams(Exception? e, string? message, object?[] substitutions) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, substitutions); }
    public void DebugParams(string? message, Exception? e, object?[] substitutions) { if (Has(LogLevel.Debug)) Write(LogLevel.Debug, e, message, substitutions); }

    /// <summary>
    /// Leads to the same Write as Log with LogLevel.Info, but Log has its argument array created
    /// before it checks the level.
    /// </summary>
    public void Info(string? message) { if (Has(LogLevel.Info)) Write(LogLevel.Info, null, message); }
    public void Info(Exception? e, string? message) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message); }
    public void Info(string? message, Exception? e) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message); }
    /// <summary>
    /// An exception during formatting, for example from a Func&lt;string&gt; argument, doesn't
    /// reach the caller; the template is then written without its arguments.
    /// </summary>
    public void Info<A>(string? message, A a) { if (Has(LogLevel.Info)) Write(LogLevel.Info, null, message, a); }
    public void Info<A>(Exception? e, string? message, A a) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, a); }
    public void Info<A>(string? message, Exception? e, A a) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, a); }
    public void Info<A, B>(string? message, A a, B b) { if (Has(LogLevel.Info)) Write(LogLevel.Info, null, message, a, b); }
    public void Info<A, B>(Exception? e, string? message, A a, B b) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, a, b); }
    public void Info<A, B>(string? message, Exception? e, A a, B b) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, a, b); }
    public void Info<A, B, C>(string? message, A a, B b, C c) { if (Has(LogLevel.Info)) Write(LogLevel.Info, null, message, a, b, c); }
    public void Info<A, B, C>(Exception? e, string? message, A a, B b, C c) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, a, b, c); }
    public void Info<A, B, C>(string? message, Exception? e, A a, B b, C c) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, a, b, c); }
    public void InfoParams(string? message, object?[] substitutions) { if (Has(LogLevel.Info)) Write(LogLevel.Info, null, message, substitutions); }
    public void InfoParams(Exception? e, string? message, object?[] substitutions) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, substitutions); }
    public void InfoParams(string? message, Exception? e, object?[] substitutions) { if (Has(LogLevel.Info)) Write(LogLevel.Info, e, message, substitutions); }

    /// <summary>
    /// From a thread other than the main one, the text is fixed now but the appenders run in the
    /// next frame. Objects that change in between don't alter the message.
    /// </summary>
    public void Warn(string? message) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, null, message); }
    public void Warn(Exception? e, string? message) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message); }
    public void Warn(string? message, Exception? e) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message); }
    public void Warn<A>(string? message, A a) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, null, message, a); }
    /// <summary>
    /// A null e is allowed and leaves room for Format to use an exception found among the
    /// arguments.
    /// </summary>
    public void Warn<A>(Exception? e, string? message, A a) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, a); }
    public void Warn<A>(string? message, Exception? e, A a) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, a); }
    public void Warn<A, B>(string? message, A a, B b) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, null, message, a, b); }
    public void Warn<A, B>(Exception? e, string? message, A a, B b) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, a, b); }
    public void Warn<A, B>(string? message, Exception? e, A a, B b) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, a, b); }
    public void Warn<A, B, C>(string? message, A a, B b, C c) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, null, message, a, b, c); }
    public void Warn<A, B, C>(Exception? e, string? message, A a, B b, C c) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, a, b, c); }
    public void Warn<A, B, C>(string? message, Exception? e, A a, B b, C c) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, a, b, c); }
    public void WarnParams(string? message, object?[] substitutions) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, null, message, substitutions); }
    public void WarnParams(Exception? e, string? message, object?[] substitutions) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, substitutions); }
    public void WarnParams(string? message, Exception? e, object?[] substitutions) { if (Has(LogLevel.Warn)) Write(LogLevel.Warn, e, message, substitutions); }

    public void Error(string? message) { if (Has(LogLevel.Error)) Write(LogLevel.Error, null, message); }
    /// <summary>
    /// ActionExtensions.Try reports failures through this overload. If an appender throws while
    /// Write is still running on this thread, the report is dropped because writing is set, which
    /// stops a failing appender from triggering itself endlessly.
    /// </summary>
    public void Error(Exception? e, string? message) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message); }
    public void Error(string? message, Exception? e) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message); }
    public void Error<A>(string? message, A a) { if (Has(LogLevel.Error)) Write(LogLevel.Error, null, message, a); }
    public void Error<A>(Exception? e, string? message, A a) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, a); }
    public void Error<A>(string? message, Exception? e, A a) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, a); }
    public void Error<A, B>(string? message, A a, B b) { if (Has(LogLevel.Error)) Write(LogLevel.Error, null, message, a, b); }
    public void Error<A, B>(Exception? e, string? message, A a, B b) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, a, b); }
    public void Error<A, B>(string? message, Exception? e, A a, B b) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, a, b); }
    public void Error<A, B, C>(string? message, A a, B b, C c) { if (Has(LogLevel.Error)) Write(LogLevel.Error, null, message, a, b, c); }
    public void Error<A, B, C>(Exception? e, string? message, A a, B b, C c) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, a, b, c); }
    public void Error<A, B, C>(string? message, Exception? e, A a, B b, C c) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, a, b, c); }
    public void ErrorParams(string? message, object?[] substitutions) { if (Has(LogLevel.Error)) Write(LogLevel.Error, null, message, substitutions); }
    public void ErrorParams(Exception? e, string? message, object?[] substitutions) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, substitutions); }
    public void ErrorParams(string? message, Exception? e, object?[] substitutions) { if (Has(LogLevel.Error)) Write(LogLevel.Error, e, message, substitutions); }

    /// <summary>
    /// Bit n of a mask stands for appender slot n, so 5 means slots 0 and 2. There is no range
    /// check as in GetAppenders, so pass only defined levels. A true result doesn't guarantee
    /// output, because WriteMessageToAppenders reads the mask again when it runs.
    /// </summary>
    bool Has(LogLevel level) => appenders[(int)level] != 0;
}
