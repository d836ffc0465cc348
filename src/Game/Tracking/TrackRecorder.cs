/*
 * Stands in for the tracking services and writes down each report as a Report record. The methods
 * pass their own name and arguments to Add, which appends to Reports. Because track and
 * attribution calls share one list, their order relative to each other can be read from it.
 */
using Quellin.Halvex.Services;

namespace Quellin.Game;

/// <summary>Keeps what the game reports, in order, and sends none of it.</summary>
public sealed class TrackRecorder : IHTrackManager, IAttributionService
{
    /// <summary>
    /// A plain list without a lock, so reports must come from one thread at a time.
    /// </summary>
    public List<Report> Reports { get; } = [];

    public void Initialize() => Add(nameof(Initialize));
    public void OnUserAuthenticated(LoginSettings loginSettings) => Add(nameof(OnUserAuthenticated));
    public void OnLevelUp(string level) => Add(nameof(OnLevelUp), text: level);
    /// <summary>
    /// The chip change goes to Value with its sign, so a loss stays negative.
    /// </summary>
    public void LogGameStart(long chipChange, Taxonomy taxonomy) => Add(nameof(LogGameStart), taxonomy, chipChange);
    public void LogGameEnd(long chipChange, Taxonomy taxonomy) => Add(nameof(LogGameEnd), taxonomy, chipChange);
    public void LogTutorialFunnel(string uniqueId, Taxonomy taxonomy) => Add(nameof(LogTutorialFunnel), taxonomy, text: uniqueId);
    /// <summary>
    /// The price goes to Value and the event id to Text; either is null if the caller had none.
    /// </summary>
    public void LogTreasureHunt(Taxonomy taxonomy, string? eventId, int? price) => Add(nameof(LogTreasureHunt), taxonomy, price, eventId);
    /// <summary>
    /// Value holds the amount bought, not the price. LogPurchase(500, details, "USD:4.99") gives
    /// Value 500 and Text "USD:4.99".
    /// </summary>
    public void LogPurchase(int amount, Taxonomy details, string price) => Add(nameof(LogPurchase), details, amount, price);
    public void LogLobby() => Add(nameof(LogLobby));
    public void LogRoom() => Add(nameof(LogRoom));
    public void LogTable() => Add(nameof(LogTable));
    public void LogDealStart() => Add(nameof(LogDealStart));
    public void LogDealEnd() => Add(nameof(LogDealEnd));
    public void LogBidStart() => Add(nameof(LogBidStart));
    public void LogBidEnd() => Add(nameof(LogBidEnd));
    public void LogSelectTrumpStart() => Add(nameof(LogSelectTrumpStart));
    public void LogSelectTrumpEnd() => Add(nameof(LogSelectTrumpEnd));
    public void LogKittyStart() => Add(nameof(LogKittyStart));
    public void LogKittyEnd() => Add(nameof(LogKittyEnd));
    public void LogCardRankStart() => Add(nameof(LogCardRankStart));
    public void LogCardRankEnd() => Add(nameof(LogCardRankEnd));
    public void LogPlayerTurn() => Add(nameof(LogPlayerTurn));
    public void LogThrowCard() => Add(nameof(LogThrowCard));
    public void LogScoreBoardOpen() => Add(nameof(LogScoreBoardOpen));
    public void LogScoreBoardClose() => Add(nameof(LogScoreBoardClose));
    public void LogGameResultOpen(string winOrLose) => Add(nameof(LogGameResultOpen), text: winOrLose);
    public void LogGameResultClose() => Add(nameof(LogGameResultClose));
    public void LogPing() => Add(nameof(LogPing));

    /// <summary>
    /// A payload has no taxonomy, so one is built: "rewarded", then the phylum, then the placement.
    /// The identifier in Text ties the steps of one video together.
    /// </summary>
    public void LogAdsReward(AdsPayload payload) =>
        Add(nameof(LogAdsReward), new("rewarded", payload.Phylum, payload.Placement), text: payload.UniqueIdentifier);

    /// <summary>
    /// The key, amount and currency become the taxonomy, so the amount stays text and Value is
    /// null. The onlyFirstTime flag isn't kept, and repeated calls are all recorded.
    /// </summary>
    public void TrackEvent(string key, string? amount, string? currency, string? transactionId, bool onlyFirstTime) =>
        Add(nameof(TrackEvent), new(key, amount, currency), text: transactionId);

    /// <summary>
    /// Arguments that a method leaves out stay null in the record, which tells a missing value from
    /// a 0.
    /// </summary>
    void Add(string operation, Taxonomy? taxonomy = null, long? value = null, string? text = null) => Reports.Add(new(operation, taxonomy, value, text));

    /// <param name="Operation">The name of the method that was called, such as "LogPurchase" or "TrackEvent".</param>
    /// <param name="Value">An amount or a price.</param>
    /// <param name="Text">An id, a level or whatever else goes with it.</param>
    public sealed record Report(string Operation, Taxonomy? Taxonomy = null, long? Value = null, string? Text = null);
}
