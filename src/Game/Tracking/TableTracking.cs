/*
 * Translates what happens at a table into calls of the track manager. AddTo connects three
 * sources: the scene event for showing the table, the table's Reached event for the moments of a
 * game, and two request signals for the player's own actions. It holds no state of its own; the
 * track manager sees to it that a step counts only once for each player.
 */
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Reports the steps of a game at a table.</summary>
public sealed class TableTracking(IHTrackManager track, ThrowCardRequestSignal throwCard, ChooseRankRuleRequestSignal chooseRankRule) :
    Node, ITableAddOn
{
    public bool InPractice => false;

    public void AddTo(TableScreen table)
    {
        table.Panels.Add(this);
        table.Reached += Report;
        // Reported on the player's request, without waiting for an answer to it.
        this.Listen(throwCard, _ => track.LogThrowCard());
        // Choosing a rank ends that step, as does TableMoment.RankEnd below. Both may arrive in
        // one game, which is harmless because the step is reported once.
        this.Listen(chooseRankRule, _ => track.LogCardRankEnd());
    }

    [SceneEvent(QuellinScenes.GameScene, SceneEventType.Shown)]
    public void OnShown() => track.LogTable();

    void Report(TableMoment moment)
    {
        // There is no default case, so a moment that isn't listed is ignored. A new one needs its
        // own line here to be reported.
        switch (moment)
        {
            case TableMoment.DealStart: track.LogDealStart(); break;
            case TableMoment.DealEnd: track.LogDealEnd(); break;
            case TableMoment.BidStart: track.LogBidStart(); break;
            case TableMoment.BidEnd: track.LogBidEnd(); break;
            case TableMoment.TrumpStart: track.LogSelectTrumpStart(); break;
            case TableMoment.TrumpEnd: track.LogSelectTrumpEnd(); break;
            case TableMoment.RankStart: track.LogCardRankStart(); break;
            case TableMoment.RankEnd: track.LogCardRankEnd(); break;
            case TableMoment.KittyStart: track.LogKittyStart(); break;
            case TableMoment.KittyEnd: track.LogKittyEnd(); break;
            case TableMoment.OwnTurn: track.LogPlayerTurn(); break;
            case TableMoment.RoundResultOpen: track.LogScoreBoardOpen(); break;
            case TableMoment.RoundResultClose: track.LogScoreBoardClose(); break;
            // Winning and losing share one report and differ only in its text.
            case TableMoment.GameWon: track.LogGameResultOpen("win"); break;
            case TableMoment.GameLost: track.LogGameResultOpen("lose"); break;
            case TableMoment.GameResultClose: track.LogGameResultClose(); break;
        }
    }
}
