/*
 * Lets other code listen to what the analytics services report, without a say in the reporting
 * itself. A service calls one of the internal Raise methods, which puts the values into a small
 * record struct and hands it, with the event's current handlers, to Raise<T>. There the handlers
 * run one after the other within the reporting call, and an exception from one of them is logged
 * instead of reaching the service. After Dispose a late call is passed to Preconditions and
 * dropped.
 */
using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics;

/// <summary>Notifies other parts of the program of everything that was reported.</summary>
public sealed class AnalyticsHooks : IDisposable
{
    /// <summary>
    /// Set by Dispose and never cleared. Handlers can still be added afterwards, but Raise no
    /// longer calls them.
    /// </summary>
    bool disposed;

    /// <summary>
    /// As with the other events here, handlers run synchronously, so a slow one delays the code
    /// that reports. The sender is this object.
    /// </summary>
    public event EventHandler<AppStartedEventArgs>? AppStarted;
    public event EventHandler<AppShutdownEventArgs>? AppShutdown;
    public event EventHandler<AppPausedEventArgs>? AppPaused;
    public event EventHandler<AppResumedEventArgs>? AppResumed;
    public event EventHandler<UserAuthenticatedEventArgs>? UserAuthenticated;
    public event EventHandler<SetGameLanguageEventArgs>? SetGameLanguage;
    public event EventHandler<StartInteractiveEventArgs>? StartInteractive;
    public event EventHandler<StopInteractiveEventArgs>? StopInteractive;
    public event EventHandler<HeartBeatEventArgs>? HeartBeat;
    public event EventHandler<TrackFrameTimeEventArgs>? TrackFrameTime;
    public event EventHandler<RecordedEventArgs>? RecordedEvent;
    /// <summary>
    /// Has the same argument type as RecordedEvent, so one handler can be attached to both.
    /// </summary>
    public event EventHandler<RecordedEventArgs>? DiscardedRecordedEvent;
    public event EventHandler<CodeFlowEventArgs>? CodeFlow;
    /// <summary>
    /// Has the same argument type as CodeFlow, so one handler can be attached to both.
    /// </summary>
    public event EventHandler<CodeFlowEventArgs>? MissingCodeFlow;
    public event EventHandler<SuccessfulPurchaseEventArgs>? SuccessfulPurchase;
    public event EventHandler<RenewSessionEventArgs>? RenewSession;
    public event EventHandler<CrashEventArgs>? Crash;
    public event EventHandler<LevelUpEventArgs>? LevelUp;
    public event EventHandler<FtueCompletedEventArgs>? FtueCompleted;
    public event EventHandler<TutorialCompletedEventArgs>? TutorialCompleted;
    public event EventHandler<UserRegisteredEventArgs>? UserRegistered;
    /// <summary>
    /// AnalyticsService.Count raises this even if the sampler has decided against tracking, so a
    /// handler can see more counts than are sent.
    /// </summary>
    public event EventHandler<CountEventArgs>? Count;
    public event EventHandler<GameActionEventArgs>? GameAction;
    public event EventHandler<LocalNotificationScheduledEventArgs>? LocalNotificationScheduled;
    public event EventHandler<LocalNotificationCanceledEventArgs>? LocalNotificationCanceled;
    public event EventHandler<LocalNotificationClickedEventArgs>? LocalNotificationClicked;
    public event EventHandler<PushNotificationClickedEventArgs>? PushNotificationClicked;
    public event EventHandler<GameEconomyActionEventArgs>? GameEconomyAction;

    /// <summary>
    /// The handlers stay attached; it is the check in Raise that silences them. Further calls
    /// change nothing.
    /// </summary>
    public void Dispose() => disposed = true;

    /// <summary>
    /// T is inferred from the event alone, so default becomes an empty AppStartedEventArgs. The
    /// other events without values work in the same way.
    /// </summary>
    internal void RaiseAppStarted() => Raise(AppStarted, default);
    internal void RaiseAppShutdown() => Raise(AppShutdown, default);
    internal void RaiseAppPaused() => Raise(AppPaused, default);
    internal void RaiseAppResumed() => Raise(AppResumed, default);
    /// <summary>
    /// T is already fixed by the event, so new(snid) creates a UserAuthenticatedEventArgs.
    /// </summary>
    internal void RaiseUserAuthenticated(Snid snid) => Raise(UserAuthenticated, new(snid));
    internal void RaiseSetGameLanguage(string inGameLanguage) => Raise(SetGameLanguage, new(inGameLanguage));
    internal void RaiseStartInteractive(string userData) => Raise(StartInteractive, new(userData));
    internal void RaiseStopInteractive() => Raise(StopInteractive, default);
    internal void RaiseHeartBeat() => Raise(HeartBeat, default);
    /// <summary>
    /// Takes finished arguments instead of single values. They are a struct, so passing them on
    /// copies them and allocates nothing.
    /// </summary>
    internal void RaiseTrackFrameTime(TrackFrameTimeEventArgs args) => Raise(TrackFrameTime, args);
    internal void RaiseRecordedEvent(RecordedEventArgs args) => Raise(RecordedEvent, args);
    internal void RaiseDiscardedRecordedEvent(RecordedEventArgs args) => Raise(DiscardedRecordedEvent, args);
    internal void RaiseCodeFlow(CodeFlowEventArgs args) => Raise(CodeFlow, args);
    internal void RaiseMissingCodeFlow(CodeFlowEventArgs args) => Raise(MissingCodeFlow, args);
    internal void RaiseSuccessfulPurchase(SuccessfulPurchaseEventArgs args) => Raise(SuccessfulPurchase, args);
    internal void RaiseRenewSession(bool isOffline) => Raise(RenewSession, new(isOffline));
    internal void RaiseCrash(string crashInfo) => Raise(Crash, new(crashInfo));
    internal void RaiseLevelUp(string level) => Raise(LevelUp, new(level));
    internal void RaiseFtueCompleted() => Raise(FtueCompleted, default);
    /// <summary>
    /// Null is allowed and reaches the handlers as null, because OnTutorialCompleted doesn't
    /// require a name.
    /// </summary>
    internal void RaiseTutorialCompleted(string? tutorialName) => Raise(TutorialCompleted, new(tutorialName));
    internal void RaiseUserRegistered(Snid snid) => Raise(UserRegistered, new(snid));
    /// <summary>
    /// Its name differs from the event's: a failing handler is logged as "Count() failed", but a
    /// call after Dispose is described as RaiseCountPerformed().
    /// </summary>
    internal void RaiseCountPerformed(CountEventArgs args) => Raise(Count, args);
    internal void RaiseGameAction(GameActionEventArgs args) => Raise(GameAction, args);
    internal void RaiseLocalNotificationScheduled(LocalNotificationScheduledEventArgs args) => Raise(LocalNotificationScheduled, args);
    internal void RaiseLocalNotificationCanceled(LocalNotificationCanceledEventArgs args) => Raise(LocalNotificationCanceled, args);
    internal void RaiseLocalNotificationClicked(LocalNotificationClickedEventArgs args) => Raise(LocalNotificationClicked, args);
    internal void RaisePushNotificationClicked(string sendKey) => Raise(PushNotificationClicked, new(sendKey));
    internal void RaiseGameEconomyAction(GameEconomyActionEventArgs args) => Raise(GameEconomyAction, args);

    // If a handler throws, the following ones aren't called, but the report is still sent.
    void Raise<T>(
        EventHandler<T>? handlers, T args, [CallerArgumentExpression(nameof(handlers))] string name = "", [CallerMemberName] string operation = "")
        where T : struct
    {
        // Tested here, in the one place that all Raise methods go through, so a new event gets the
        // same protection if it also uses Raise<T>.
        if (disposed)
        {
            // The compiler fills in operation with the calling method, so the message names
            // RaiseHeartBeat(), for example, and not Raise().
            Preconditions.False(disposed, $"AnalyticsHooks was already disposed when calling {operation}()");
            // Needed even after the failed check: if Preconditions.False comes back, this is what
            // keeps the handlers from being called.
            return;
        }
        // An event without handlers is null and is skipped. The try surrounds the whole chain of
        // handlers, not each of them. The name in the log is the source text of the first
        // argument, so RaiseCrash leads to "Crash() failed"; passing something other than the
        // event itself would change that text.
        try { handlers?.Invoke(this, args); }
        catch (Exception e) { Log<AnalyticsHooks>.Error(e, $"{name}() failed"); }
    }
}

/// <summary>
/// The argument types are structs because Raise&lt;T&gt; demands it. That is also why default can
/// stand for the events without values: for a class it would be null.
/// </summary>
public readonly record struct AppStartedEventArgs;
public readonly record struct AppShutdownEventArgs;
public readonly record struct AppPausedEventArgs;
public readonly record struct AppResumedEventArgs;
public readonly record struct UserAuthenticatedEventArgs(Snid Snid);
public readonly record struct SetGameLanguageEventArgs(string InGameLanguage);
public readonly record struct StartInteractiveEventArgs(string UserData);
public readonly record struct StopInteractiveEventArgs;
public readonly record struct HeartBeatEventArgs;
public readonly record struct TrackFrameTimeEventArgs(GamePhase GamePhase, string UserData, double FrameTimeInMs);

/// <param name="Discarded">The event was never ended, so it has no duration.</param>
public readonly record struct RecordedEventArgs(
    GamePhase GamePhase, string UserData, string EventName, string EventUserData, TimeSpan Duration = default, bool Discarded = false);

public readonly record struct CodeFlowEventArgs(
    GamePhase GamePhase, string UserData, string CodeFlowName, string CodeFlowUserData, CodeFlowState State, string? CodeFlowInfo = null);

/// <summary>
/// OnSuccessfulPurchase fills this after checking that the currency is known, the transaction id
/// and game currency aren't empty, and the prices and the amount are above zero.
/// </summary>
public readonly record struct SuccessfulPurchaseEventArgs(
    TransactionInfo TransactionInfo, string LocalCurrency, double PriceInLocalCurrency, string GameCurrency,
        double AmountOfGameCurrencyPurchased, double PriceInUSD);

public readonly record struct RenewSessionEventArgs(bool IsOffline);
public readonly record struct CrashEventArgs(string CrashInfo);
public readonly record struct LevelUpEventArgs(string Level);
public readonly record struct FtueCompletedEventArgs;
public readonly record struct TutorialCompletedEventArgs(string? TutorialName);
public readonly record struct UserRegisteredEventArgs(Snid Snid);
/// <summary>
/// Parameters is the list given to AnalyticsService.Count, neither copied nor shortened. It can
/// hold blank entries and more than the five that are tracked.
/// </summary>
public readonly record struct CountEventArgs(string Counter, int Value, IReadOnlyList<string?> Parameters);
/// <summary>
/// Parameters doesn't include the action's name, although that name takes the first of the five
/// places in the tracked report.
/// </summary>
public readonly record struct GameActionEventArgs(string GameAction, int Value, IReadOnlyList<string?> Parameters);
/// <summary>
/// OnLocalNotificationScheduled checks that the time is UTC and still in the future.
/// </summary>
public readonly record struct LocalNotificationScheduledEventArgs(string TemplateName, string NotificationId, DateTime UtcDeliveryTime);
public readonly record struct LocalNotificationCanceledEventArgs(string TemplateName, string NotificationId);
public readonly record struct LocalNotificationClickedEventArgs(string TemplateName, string NotificationId);
public readonly record struct PushNotificationClickedEventArgs(string SendKey);

/// <param name="PaidAmountIfMixedSpend">Only for <see cref="GameEconomy.MixedSpend"/>.</param>
public readonly record struct GameEconomyActionEventArgs(
    string Currency, string CategoryAndFeaturePath, GameEconomy GameEconomy, double Amount, double BalanceAfter, double? PaidAmountIfMixedSpend);
