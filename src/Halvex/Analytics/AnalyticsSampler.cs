/*
 * Answers, for each kind of less important report, whether it should be sent. The service calls a
 * ShouldTrack method, which hands the matching event and the details to Ask. Ask starts from
 * DefaultTrackNonCritical, lets the handlers change the Tracked property of one shared argument
 * object, and returns what it holds at the end. Without handlers, or after Dispose, the default is
 * the answer, so the service gets a decision in these cases too.
 */
using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>Decides whether less important reports are sent. Event handlers can change the decision.</summary>
public sealed class AnalyticsSampler(bool defaultTrackNonCritical) : IDisposable
{
    bool disposed;

    public event EventHandler<GameLanguageSamplerEventArgs>? GameLanguage;
    public event EventHandler<LevelUpSamplerEventArgs>? LevelUp;
    public event EventHandler<FtueCompletedSamplerEventArgs>? FtueCompleted;
    public event EventHandler<TutorialCompletedSamplerEventArgs>? TutorialCompleted;
    public event EventHandler<CountSamplerEventArgs>? Count;
    public event EventHandler<GameActionSamplerEventArgs>? GameAction;
    /// <summary>
    /// One question for scheduled, canceled and clicked notifications. A handler sees the
    /// template's name, but not which of the three happened.
    /// </summary>
    public event EventHandler<LocalNotificationSamplerEventArgs>? LocalNotification;
    public event EventHandler<PushNotificationSamplerEventArgs>? PushNotification;
    public event EventHandler<GameEconomyActionSamplerEventArgs>? GameEconomyAction;
    public event EventHandler<TrackFrameTimeSamplerEventArgs>? TrackFrameTime;
    public event EventHandler<RecordedEventSamplerEventArgs>? RecordedEvent;

    /// <summary>The decision if there is no handler.</summary>
    public bool DefaultTrackNonCritical { get; set; } = defaultTrackNonCritical;

    public void Dispose() => disposed = true;

    /// <summary>
    /// There are no details here, so 0 only fills the parameter and the lambda ignores it.
    /// </summary>
    internal bool ShouldTrackGameLanguage() => Ask(GameLanguage, 0, static _ => new());
    internal bool ShouldTrackLevelUp() => Ask(LevelUp, 0, static _ => new());
    internal bool ShouldTrackFtueCompleted() => Ask(FtueCompleted, 0, static _ => new());
    internal bool ShouldTrackTutorialCompleted(string? tutorialName) => Ask(TutorialCompleted, tutorialName, static name => new(name));
    /// <summary>
    /// The details travel as a tuple and the lambda is static, so it captures nothing and no
    /// closure is allocated for the question.
    /// </summary>
    internal bool ShouldTrackCount(string counter, IReadOnlyList<string?> parameters) =>
        Ask(Count, (counter, parameters), static at => new(at.counter, at.parameters));
    internal bool ShouldTrackGameAction(string gameAction, IReadOnlyList<string?> parameters) =>
        Ask(GameAction, (gameAction, parameters), static at => new(at.gameAction, at.parameters));
    internal bool ShouldTrackLocalNotification(string templateName) => Ask(LocalNotification, templateName, static name => new(name));
    internal bool ShouldTrackPushNotification() => Ask(PushNotification, 0, static _ => new());
    internal bool ShouldTrackGameEconomyAction(string currency, string path) =>
        Ask(GameEconomyAction, (currency, path), static at => new(at.currency, at.path));
    internal bool ShouldTrackFrameTime(GamePhase phase, string userData) => Ask(TrackFrameTime, (phase, userData), static at => new(at.phase, at.userData));
    internal bool ShouldTrackRecordedEvent(GamePhase phase, string userData, string eventName) =>
        Ask(RecordedEvent, (phase, userData, eventName), static at => new(at.phase, at.userData, at.eventName));

    // Called in each frame for frame times, so the arguments are created only if there are handlers.
    bool Ask<T, TDetails>(EventHandler<T>? handlers, TDetails details, Func<TDetails, T> describe, [CallerMemberName] string question = "")
        where T : SamplerBaseEventArgs
    {
        // Unlike a disposed AnalyticsHooks, which does nothing, this must still return an answer.
        // The next line gives it if the check comes back.
        if (disposed) Preconditions.False(disposed, $"AnalyticsSampler was already disposed when calling {question}()");
        if (disposed || handlers is null) return DefaultTrackNonCritical;
        var args = describe(details);
        // Set before the handlers run, so one that doesn't touch Tracked leaves the default in
        // force.
        args.Tracked = DefaultTrackNonCritical;
        // An exception ends the chain but doesn't undo earlier decisions: if the default is false,
        // the first handler sets true and the second throws, the answer is true.
        try { handlers(this, args); }
        catch (Exception e) { Log<AnalyticsSampler>.Error(e, $"{question}() failed"); }
        return args.Tracked;
    }
}

/// <summary>
/// Must be a reference type, unlike the arguments of AnalyticsHooks. Handlers would change only
/// their own copy of a struct, and Ask would never see the decision.
/// </summary>
public abstract record SamplerBaseEventArgs
{
    /// <summary>If several handlers set it, the last one decides.</summary>
    public bool Tracked { get; set; }
}

public sealed record GameLanguageSamplerEventArgs : SamplerBaseEventArgs;
public sealed record LevelUpSamplerEventArgs : SamplerBaseEventArgs;
public sealed record FtueCompletedSamplerEventArgs : SamplerBaseEventArgs;
public sealed record TutorialCompletedSamplerEventArgs(string? TutorialName) : SamplerBaseEventArgs;
public sealed record CountSamplerEventArgs(string Counter, IReadOnlyList<string?> Parameters) : SamplerBaseEventArgs;
public sealed record GameActionSamplerEventArgs(string GameAction, IReadOnlyList<string?> Parameters) : SamplerBaseEventArgs;
public sealed record LocalNotificationSamplerEventArgs(string TemplateName) : SamplerBaseEventArgs;
public sealed record PushNotificationSamplerEventArgs : SamplerBaseEventArgs;
public sealed record GameEconomyActionSamplerEventArgs(string Currency, string CategoryAndFeaturePath) : SamplerBaseEventArgs;
public sealed record TrackFrameTimeSamplerEventArgs(GamePhase GamePhase, string UserData) : SamplerBaseEventArgs;
public sealed record RecordedEventSamplerEventArgs(GamePhase GamePhase, string UserData, string EventName) : SamplerBaseEventArgs;
