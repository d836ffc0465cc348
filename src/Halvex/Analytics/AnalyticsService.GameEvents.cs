/*
 * Takes the game's events, checks their arguments, sends them to the tracking service and tells
 * the hooks. On the usual path a method gives Do a description, an action and the result of its
 * checks. The action asks the sampler, calls state.Track if the answer is yes, and then raises the
 * hook whatever the answer was. Purchases and registrations are tracked without asking the
 * sampler. Recorded events go straight to the telemetry, and SetGamePhase only changes the state.
 */
using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics;

// Events of the game.
public sealed partial class AnalyticsService
{
    /// <summary>
    /// The first is the counter shared by game actions, registrations and the completed
    /// introduction and tutorials; the further arguments of LogCount tell them apart. The second
    /// marks messages about local notifications.
    /// </summary>
    const string GameActions = "game_actions", LocalNotification = "local_notif";

    /// <summary>
    /// Doesn't go through Do and has no hook. The phase is kept in the state that AnalyticsPackage
    /// also gives to the telemetry.
    /// </summary>
    public bool SetGamePhase(GamePhase phase)
    {
        Log<AnalyticsService>.Trace("Analytics Core service: SetGamePhase('{0}')", phase);
        state.CurrentGamePhase = phase;
        return true;
    }

    /// <summary>
    /// Has is evaluated as an argument, so the check is done before Do starts. The language itself
    /// isn't compared with the form that CheckLocale knows.
    /// </summary>
    public bool OnSetGameLanguage(string inGameLocale) => Do($"'{inGameLocale}'", () =>
    {
        if (sampler.ShouldTrackGameLanguage()) state.Track.LogLanguage(inGameLocale, true, new("game_locale"));
        hooks.RaiseSetGameLanguage(inGameLocale);
    }, Has(inGameLocale, nameof(OnSetGameLanguage), nameof(inGameLocale)));

    /// <summary>Whether a text has the form of en-US or ca-ES-valencia.</summary>
    public static bool CheckLocale(string locale)
    {
        int dash = locale.IndexOf('-');
        // Counts from the dash to the end, dash included: 3 for en-US and 12 for ca-ES-valencia.
        int rest = locale.Length - dash;
        // Dash, two letters and a second dash make 4, so 7 to 12 allows variants of 3 to 8
        // characters. The length is tested first, which keeps the index within the text, even if
        // there is no dash and dash is -1.
        bool hasVariant = rest is >= 7 and <= 12 && locale[dash + 3] == '-';
        // The language must have two or three characters. Only lengths and dashes count, so 12-34
        // would pass too. A text without a dash fails here.
        return dash is 2 or 3 && (rest == 3 || hasVariant);
    }

    /// <param name="level">Must be a number.</param>
    public bool OnLevelUp(string level) => Do($"'{level}'", () =>
    {
        if (sampler.ShouldTrackLevelUp()) state.Track.LogLevel(level);
        hooks.RaiseLevelUp(level);
    }, Has(level, nameof(OnLevelUp), nameof(level)));

    /// <summary>The player has completed the introduction to the game.</summary>
    public bool OnFtueCompleted() => Do("", () =>
    {
        if (sampler.ShouldTrackFtueCompleted()) state.Track.LogCount(GameActions, 1, null, "FTUEComplete");
        hooks.RaiseFtueCompleted();
    });

    /// <summary>
    /// Has no check, because the name may be null.
    /// </summary>
    public bool OnTutorialCompleted(string? tutorialName) => Do($"'{tutorialName}'", () =>
    {
        if (sampler.ShouldTrackTutorialCompleted(tutorialName)) state.Track.LogCount(GameActions, 1, new(tutorialName), "TutorialComplete");
        hooks.RaiseTutorialCompleted(tutorialName);
    });

    public bool OnUserRegistered(Snid snid) => Do($"'{snid}'", () =>
    {
        // Sent without asking the sampler, so neither its handlers nor its default can hold a
        // registration back.
        state.Track.LogCount(GameActions, 1, new($"{snid}"), "Registration");
        hooks.RaiseUserRegistered(snid);
    });

    /// <param name="parameters">Up to five, from the most general to the most specific.</param>
    public bool Count(string counter, int value = 1, params IReadOnlyList<string?> parameters) => Do($"'{counter}'", () =>
    {
        if (sampler.ShouldTrackCount(counter, parameters))
            state.Track.LogCount(counter, value, Describe([.. parameters]), state.SessionId);
        hooks.RaiseCountPerformed(new(counter, value, parameters));
    }, Has(counter, nameof(Count), nameof(counter)));

    /// <param name="parameters">Up to four, from the most general to the most specific.</param>
    public bool OnGameAction(string gameAction, int value = 1, params IReadOnlyList<string?> parameters) => Do($"'{gameAction}'", () =>
    {
        if (sampler.ShouldTrackGameAction(gameAction, parameters))
            state.Track.LogCount(GameActions, value, Describe([gameAction, .. parameters]), state.SessionId);
        hooks.RaiseGameAction(new(gameAction, value, parameters));
    }, Has(gameAction, nameof(OnGameAction), nameof(gameAction)));

    /// <param name="localCurrency">The currency's code, such as EUR.</param>
    /// <param name="priceInUSD">Only for the hooks; it isn't reported.</param>
    public bool OnSuccessfulPurchase(
        TransactionInfo transactionInfo, string localCurrency, double priceInLocalCurrency, string gameCurrency, double amountOfGameCurrencyPurchased,
        double? priceInUSD = null)
    {
        double dollars = priceInUSD ?? priceInLocalCurrency;
        // Joined with & and not &&, so each check runs and a call with several mistakes gets a
        // message for each. The ?. is needed because transactionInfo may be null here. NaN fails
        // the comparisons with zero.
        bool isValid = Preconditions.NotNullOrEmpty(
            transactionInfo?.TransactionId, "Transaction info or transaction Id has not been set during OnSuccessfulPurchase() call.")
            & Preconditions.True(Currencies.IsKnown(localCurrency), "Currency '{0}' is not correct during OnSuccessfulPurchase() call.", localCurrency)
            & Preconditions.True(priceInLocalCurrency > 0, "Local currency price '{0}' must be strictly positive.", priceInLocalCurrency)
            & Preconditions.NotNullOrEmpty(gameCurrency, "Game currency has not been set during OnSuccessfulPurchase() call.")
            & Preconditions.True(amountOfGameCurrencyPurchased > 0, "Amount of game currency '{0}' must be strictly positive.", amountOfGameCurrencyPurchased)
            & Preconditions.True(dollars > 0, "Product price '{0}' must be strictly positive.", dollars);
        string purchase = $"'{transactionInfo?.TransactionId}', '{localCurrency}', '{priceInLocalCurrency}', "
            + $"'{gameCurrency}', '{amountOfGameCurrencyPurchased}', '{dollars}'";
        return Do(purchase, () =>
        {
            // The ! marks rely on isValid: the action may run only if the transaction and its id
            // have passed the checks above.
            state.Track.LogPayment(transactionInfo!.TransactionId!, gameCurrency, amountOfGameCurrencyPurchased, priceInLocalCurrency);
            hooks.RaiseSuccessfulPurchase(
                new(transactionInfo, localCurrency, priceInLocalCurrency, gameCurrency, amountOfGameCurrencyPurchased, dollars));
        }, isValid);
    }

    /// <summary>The player has spent or received the game's own currency.</summary>
    /// <param name="categoryAndFeaturePath">Up to four categories separated by slashes, optionally followed by @feature.</param>
    /// <param name="amount">Negative if he has spent it.</param>
    /// <param name="paidAmountIfMixedSpend">The part that he had paid for. Only for <see cref="GameEconomy.MixedSpend"/>.</param>
    public bool OnGameEconomyAction(
        string currency, string categoryAndFeaturePath, GameEconomy gameEconomy, double amount, double balanceAfter, double? paidAmountIfMixedSpend = null)
    {
        bool isMixed = gameEconomy == GameEconomy.MixedSpend;
        // Again & instead of &&, so that each wrong argument is reported. Despite its name,
        // hasTexts also covers the balance, which may be zero but not negative.
        bool hasTexts = Preconditions.NotNullOrEmpty(currency, "Currency can't be null or empty.")
            & Preconditions.NotNullOrEmpty(categoryAndFeaturePath, "Category can't be null or empty.")
            & Preconditions.True(balanceAfter >= 0, "balanceAfter >= 0");
        // Trimmed once here, so the log, the sampler, the tracked report and the hook agree on the
        // path. Null becomes empty just to let the description be built; it isn't parsed.
        string path = categoryAndFeaturePath?.Trim() ?? "";
        var taxonomy = hasTexts ? EconomyPath.Parse(path) : null;
        // The paid part must be given for MixedSpend and for nothing else. Without a taxonomy this
        // isn't checked, and the call is already invalid.
        bool isValid = taxonomy != null && Preconditions.True(paidAmountIfMixedSpend.HasValue == isMixed,
            isMixed ? "paidAmountIfMixed should be set for GameEconomy.MixedSpend." : "paidAmountIfMixed can only be set for GameEconomy.MixedSpend.");
        return Do($"'{path}', '{gameEconomy}', '{amount}', '{balanceAfter}'", () =>
        {
            // Splits the amount into a paid part and a rest. For -50 with MixedSpend and a paid
            // part of -20, LogEconomy gets -50, -20 and the rest of -30. With Free the whole
            // amount is the rest, with Paid the rest is 0. An amount of 0 counts as credit for
            // both. A new kind of GameEconomy needs an arm here, or the switch throws before
            // anything is tracked or raised.
            var (flow, paid) = gameEconomy switch
            {
                GameEconomy.Free => (amount < 0 ? "free_spend" : "free_credit", 0),
                GameEconomy.Paid => (amount < 0 ? "paid_spend" : "paid_credit", amount),
                GameEconomy.MixedSpend => ("mixed_spend", paidAmountIfMixedSpend!.Value)
            };
            if (sampler.ShouldTrackGameEconomyAction(currency, path))
                state.Track.LogEconomy(amount, currency, flow, balanceAfter, paid, amount - paid, taxonomy!);
            hooks.RaiseGameEconomyAction(new(currency, path, gameEconomy, amount, balanceAfter, paidAmountIfMixedSpend));
        }, isValid);
    }

    public bool OnLocalNotificationScheduled(string templateName, string notificationId, DateTime utcDeliveryTime)
    {
        bool isValid = HasNotification(templateName, notificationId, nameof(OnLocalNotificationScheduled))
            & Preconditions.True(utcDeliveryTime > state.UtcNow && utcDeliveryTime.Kind == DateTimeKind.Utc,
                "OnLocalNotificationScheduled() has been called with a deliveryTime not in the future or not UTC.");
        return Do($"'{templateName}', '{notificationId}', '{utcDeliveryTime}'", () =>
        {
            ReportNotification(templateName, notificationId, "c:scheduled", utcDeliveryTime);
            hooks.RaiseLocalNotificationScheduled(new(templateName, notificationId, utcDeliveryTime));
        }, isValid);
    }

    public bool OnLocalNotificationCanceled(string templateName, string notificationId) => Do($"'{templateName}', '{notificationId}'", () =>
    {
        // A canceled notification has no delivery time, so null is passed.
        ReportNotification(templateName, notificationId, "d:canceled", null);
        hooks.RaiseLocalNotificationCanceled(new(templateName, notificationId));
    }, HasNotification(templateName, notificationId, nameof(OnLocalNotificationCanceled)));

    public bool OnLocalNotificationClicked(string templateName, string notificationId) => Do($"'{templateName}', '{notificationId}'", () =>
    {
        // Doesn't use ReportNotification, since a click is tracked by another method and has no
        // time. The sampler is asked the same question, though.
        if (sampler.ShouldTrackLocalNotification(templateName))
            state.Track.LogMessageClick(LocalNotification, "click", DescribeNotification(templateName, notificationId));
        hooks.RaiseLocalNotificationClicked(new(templateName, notificationId));
    }, HasNotification(templateName, notificationId, nameof(OnLocalNotificationClicked)));

    public bool OnPushNotificationClicked(string sendKey) => Do($"'{sendKey}'", () =>
    {
        // The sampler isn't told the key, so its handlers can only decide for push notifications
        // in general.
        if (sampler.ShouldTrackPushNotification()) state.Track.LogMessageClickSendKey(sendKey, "click");
        hooks.RaisePushNotificationClicked(sendKey);
    }, Has(sendKey, nameof(OnPushNotificationClicked), nameof(sendKey)));

    /// <summary>
    /// Keep eventId: EndRecordedEvent needs it to find the event. This call bypasses Do and the
    /// checks here, so the result is the telemetry's own.
    /// </summary>
    public bool BeginRecordedEvent(string eventName, out RecordedEventId eventId, string? eventUserData = null) =>
        telemetry.BeginRecordedEvent(eventName, out eventId, eventUserData);

    public bool EndRecordedEvent(RecordedEventId eventId) => telemetry.EndRecordedEvent(eventId);

    /// <summary>
    /// For durations that the caller has measured himself; there is no begin, end or id.
    /// </summary>
    public bool OnRecordedEvent(string eventName, TimeSpan eventDuration, string? eventUserData = null) =>
        telemetry.OnRecordedEvent(eventName, eventDuration, eventUserData);

    void ReportNotification(string templateName, string notificationId, string status, DateTime? time)
    {
        if (sampler.ShouldTrackLocalNotification(templateName))
            state.Track.LogMessage(LocalNotification, status, time, DescribeNotification(templateName, notificationId));
    }

    /// <summary>
    /// Both names share one field: template daily with id 17 gives daily|17.
    /// </summary>
    static Taxonomy DescribeNotification(string templateName, string notificationId) => new("game_client", Family: $"{templateName}|{notificationId}");

    /// <summary>Blank parts count as missing. Only the first five parts are sent.</summary>
    internal static Taxonomy Describe(string?[] parts)
    {
        return new(Part(0), Part(1), Part(2), Part(3), Part(4));

        // A blank part leaves its place empty and the later ones don't move up: a, blank, c
        // becomes a, null, c. Places past the end of the array are null as well.
        string? Part(int i) => i < parts.Length && !string.IsNullOrWhiteSpace(parts[i]) ? parts[i]!.Trim() : null;
    }

    static bool Has(string? argument, string operation, string name) =>
        Preconditions.NotNullOrEmpty(argument, "{0}() has been called with an empty or null {1}.", operation, name);

    /// <summary>
    /// One message covers both names, so it doesn't tell which of them was missing.
    /// </summary>
    static bool HasNotification(string? templateName, string? notificationId, string operation) =>
        Preconditions.True(!string.IsNullOrEmpty(templateName) && !string.IsNullOrEmpty(notificationId),
            "{0}() has been called with an empty or null templateName or notificationId.", operation);
}
