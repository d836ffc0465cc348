using Quellin.Halvex.Services;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Reports what the player does. Methods return at once and never throw.</summary>
public interface IHTrackManager
{
    void Initialize();

    /// <summary>Called after each login.</summary>
    void OnUserAuthenticated(LoginPlatform platform);

    void OnLevelUp(string level);

    /// <param name="chipChange">The bet, or how the game has changed the player's chips.</param>
    void LogGameStart(long chipChange, Taxonomy taxonomy);

    /// <inheritdoc cref="LogGameStart"/>
    void LogGameEnd(long chipChange, Taxonomy taxonomy);

    void LogTutorialFunnel(string uniqueId, Taxonomy taxonomy);
    void LogTreasureHunt(Taxonomy taxonomy, string? eventId, int? price = null);

    /// <param name="price">The currency, a colon and the price.</param>
    void LogPurchase(int amount, Taxonomy details, string price);

    // The steps to a player's first game and through it. Each is reported once for each player on this computer.
    void LogLobby();
    void LogRoom();
    void LogTable();
    void LogDealStart();
    void LogDealEnd();
    void LogBidStart();
    void LogBidEnd();
    void LogSelectTrumpStart();
    void LogSelectTrumpEnd();
    void LogKittyStart();
    void LogKittyEnd();
    void LogCardRankStart();
    void LogCardRankEnd();
    void LogPlayerTurn();
    void LogThrowCard();
    void LogScoreBoardOpen();
    void LogScoreBoardClose();
    void LogGameResultOpen(string winOrLose);
    void LogGameResultClose();

    void LogAdsReward(AdsPayload payload);
    void LogPing();
}

/// <summary>One step of a rewarded video.</summary>
/// <param name="Phylum">"click_button", "ad_start" or "ad_watch_complete".</param>
/// <param name="UniqueIdentifier">The same for all steps of one video.</param>
public sealed record AdsPayload(string Phylum, string Placement, string UniqueIdentifier);
