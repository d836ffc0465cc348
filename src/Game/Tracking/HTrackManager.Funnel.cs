/*
 * Reports each step of the funnel at most once for each player on this computer, so callers may
 * repeat a call without counting it twice. The public methods choose a key and a description,
 * CountStep asks IsFirstTime whether the key is new, and Count sends the step. Steps inside a game
 * go through CountTableStep, which adds the room and the game's id.
 */
using Quellin.Halvex.Services;
using Quellin.Protocol;

namespace Quellin.Game;

// The steps of a new player, from the first login to the end of his first game.
public sealed partial class HTrackManager
{
    public void LogLobby() => CountStep("LobbyFunnel", new("lobby"));
    public void LogTable() => CountStep("TableFunnel", new("table", HTrackHelper.getGameEventPhylum(gameModel)));
    public void LogDealStart() => CountTableStep("DealStartFunnel", "deal_start");
    public void LogDealEnd() => CountTableStep("DealEndFunnel", "deal_end");
    public void LogBidStart() => CountTableStep("BidStartFunnel", "bid_start");
    public void LogBidEnd() => CountTableStep("BidEndFunnel", "bid_end");
    public void LogSelectTrumpStart() => CountTableStep("SelectTrumpStartFunnel", "select_trump_start");
    public void LogSelectTrumpEnd() => CountTableStep("SelectTrumpEndFunnel", "select_trump_end");
    public void LogKittyStart() => CountTableStep("KittyStartFunnel", "kitty_start");
    public void LogKittyEnd() => CountTableStep("KittyEndFunnel", "kitty_end");
    public void LogCardRankStart() => CountTableStep("CardRankStartFunnel", "card_rank_start");
    public void LogCardRankEnd() => CountTableStep("CardRankEndFunnel", "card_rank_end");
    public void LogPlayerTurn() => CountTableStep("PlayerTurnFunnel", "player_turn");
    public void LogThrowCard() => CountTableStep("CardThrowFunnel", "card_throw");
    public void LogScoreBoardOpen() => CountTableStep("ScoreBoardOpenFunnel", "score_board_open");
    public void LogScoreBoardClose() => CountTableStep("ScoreBoardCloseFunnel", "score_board_close");
    /// <summary>
    /// The result is part of the description but not of the key, so a player's first result is
    /// reported, whether he won or lost, and later ones aren't.
    /// </summary>
    public void LogGameResultOpen(string winOrLose) => CountTableStep("GameResultOpenFunnel", "game_result_open", winOrLose);
    public void LogGameResultClose() => CountTableStep("GameResultCloseFunnel", "game_result_close");

    /// <summary>Only the first room counts: if it is another one, this is never reported for the player.</summary>
    public void LogRoom()
    {
        // IsFirstTime also marks the room as seen, so it must run before the type is tested.
        // Behind isSpecial in the condition it would be skipped for a classic room, and a Vip room
        // after it would wrongly count as the first.
        bool isFirstRoom = IsFirstTime("RoomFunnel");
        var type = gameModel.GetRoomType();
        bool isSpecial = type is RoomType.Vip or RoomType.Solo or RoomType.Tamble;
        if (isFirstRoom && isSpecial) Count("funnel", null, new("room", $"{type}".ToLowerInvariant()));
    }

    void LogLoadingFunnel() => CountStep("LoadingFunnel", new("loading"));

    void CountTableStep(string key, string step, string? family = null) =>
        CountStep(key, new("table", HTrackHelper.getGameEventPhylum(gameModel), step, family), GameId);

    void CountStep(string key, Taxonomy step, string? attribute = null)
    {
        // Each step needs a key of its own: of two steps with the same key, the second would be
        // taken for a repetition and dropped.
        if (IsFirstTime(key)) Count("funnel", null, step, attribute);
    }
}
