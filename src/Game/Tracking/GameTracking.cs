/*
 * Subscribes to the game's signals in its constructor and turns them into reports. Each game
 * handler first drops what doesn't concern a playing user, then lets HTrackHelper describe the
 * game and hands the result to the track manager with the change in chips. No progress is stored
 * here: the models are read when a signal arrives, so the balances depend on whether a signal
 * comes before or after the model's update.
 */
using System.Globalization;
using Quellin.Halvex.Services;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Reports the start and end of games, and new levels.</summary>
public sealed class GameTracking
{
    readonly IHTrackManager track;
    readonly GameModel game;
    readonly UserModel userModel;
    readonly TreasureHuntModel hunt;

    // The response signals are dispatched before the model is updated, and the other signals afterwards.
    public GameTracking(IHTrackManager track, GameModel game, UserModel userModel, TreasureHuntModel hunt, UpdatedUserHandSignal dealt,
        GameResultResponseSignal ended, LeaveTableResponseSignal leftTable, LeaveRoomResponseSignal leftRoom, UserLeveledUpSignal leveledUp)
    {
        this.track = track;
        this.game = game;
        this.userModel = userModel;
        this.hunt = hunt;
        dealt.Add(OnDealt);
        ended.Add(OnEnded);
        leftTable.Add(OnLeft);
        leftRoom.Add(OnLeft);
        leveledUp.Add(level => track.OnLevelUp(level.ToString(CultureInfo.InvariantCulture)));
    }

    void OnDealt(UpdatedUserHandResponse deal)
    {
        if (deal.round != 1 || !game.IsUserPlayer()) return;
        // The bet is already missing from the chips here, so it is added back: 900 chips after a
        // bet of 100 are reported as 1000.
        string balance = HTrackHelper.getGenus(userModel, game.betAmount); // before the bet was taken
        var taxonomy = Describe(HTrackHelper.getGameStartClass(game, hunt), HTrackHelper.getGameStartFamily(game, hunt), balance);
        track.LogGameStart(game.betAmount, taxonomy);
    }

    void OnEnded(GameResultResponse response)
    {
        // Treasure hunts are left out at this point, while OnDealt and OnLeft have no such check.
        if (!response.isSuccess() || game.IsTreasureHunt || !game.IsUserPlayer()) return;
        if (response.ResultOf(game.MyPosition) is not { } own) return;
        long win = own.IsWinner ? own.winAmount : 0;
        string outcome = own.IsWinner ? "win" : userModel.IsActive ? "lose" : "not_active";
        // The model doesn't contain the win yet, so it is added: 900 chips and a win of 200 give
        // 1100. For a loser win is 0, and the bet appears as a negative change in the next line.
        var taxonomy = Describe(outcome, HTrackHelper.getGameEndFamily(game, hunt), HTrackHelper.getGenus(userModel, win));
        track.LogGameEnd(own.IsWinner ? win : -game.betAmount, taxonomy);
    }

    void OnLeft(Response response)
    {
        // Relies on the response coming before the model's update, while the game still counts as
        // in progress.
        if (!response.isSuccess() || !game.isGameInProgress || !game.IsUserPlayer()) return;
        var taxonomy = Describe("leave", HTrackHelper.getGameEndFamily(game, hunt), HTrackHelper.getGenus(userModel, null));
        track.LogGameEnd(-game.betAmount, taxonomy);
    }

    Taxonomy Describe(string what, string family, string balance) =>
        new(HTrackHelper.getGameEventKingdom(game.GetRoomType()), HTrackHelper.getGameEventPhylum(game), what, family, balance);
}
