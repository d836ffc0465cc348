/*
 * Connects the practice table to the server's news. It asks for the next game when the player has
 * seen a result, or after a reconnection if no result is on screen. It also notes when each of the
 * player's own decisions begins, and cleans up the game model when the scene unloads, unless
 * another table takes over.
 */
using Quellin.Framework;
using Quellin.Protocol;
using static Quellin.Game.PracticeTimeKeeper.Type;

namespace Quellin.Game;

/// <summary>Tells the server to continue the practice game when the player has seen a result.</summary>
public sealed class PracticeScreenMediator(PracticeScreen view, TableNews news, TableServices services, ContinuePracticeSignal next, PracticeTimeKeeper time) :
    TableScreenMediator(view, news, services)
{
    /// <summary>
    /// True once another table has been joined from here; it then keeps unloading from resetting
    /// the model.
    /// </summary>
    bool goesOnElsewhere;

    [SceneEvent(QuellinScenes.PracticeScene, SceneEventType.Loaded)]
    public void OnJoinTable()
    {
        Enter();
        if (Services.User.reconnectedWhilePlaying) ContinueUnlessReading();
    }

    [SceneEvent(QuellinScenes.PracticeScene, SceneEventType.Unloading)]
    public void OnSceneUnloading()
    {
        ClearQueues();
        if (goesOnElsewhere) return; // the model has the data of the next table already
        Game.Reset();
        Game.ResetRoom();
    }

    protected override void OnRegister()
    {
        base.OnRegister();
        Listen(Services.Login, (_, login) =>
        {
            // A first login needs nothing here; only a reconnection can have lost a result.
            if (login.isReconnected) ContinueUnlessReading();
        });
        Listen(News.NextBidder, asked => Record(Bid, asked.position));
        Listen(News.ChooseTrump, asked => Record(Trump, asked.position));
        Listen(News.ChooseRankRule, asked => Record(NoTrumpRule, asked.position));
        Listen(News.ChooseKitty, asked => Record(Kitty, asked.position));
        Listen(News.NextUser, asked => Record(CardThrow, asked.position));
    }

    protected override string? ReasonOf(LeaveType why) =>
        why == LeaveType.INSUFFICIENT_COINS ? "Insufficient coin amount to play on the table." : base.ReasonOf(why);

    /// <summary>
    /// The server is told to go on only now, so the player can read the result as long as he likes.
    /// </summary>
    protected override void OnResultSeen() => next.Dispatch();

    protected override void OnJoinTable(JoinTableResponse table)
    {
        // An answer for the practice room itself needs no change of scene.
        if (table.roomType == RoomType.Practice) return;
        // Set before the director is called, because unloading this scene reads it.
        goesOnElsewhere = true;
        Services.Director.GoToTable(table);
    }

    /// <summary>
    /// Leads to the lobby whatever the reason or the room.
    /// </summary>
    protected override void GoBack(LeaveType why, int roomId) => Services.Director.ChangeScene(QuellinScenes.LobbyScene);

    // The server may have been waiting at a result that was lost with the connection.
    void ContinueUnlessReading()
    {
        // While a result is shown, OnResultSeen will send the signal later; sending it here too
        // would ask twice.
        if (!view.ShowsResult) next.Dispatch();
    }

    void Record(PracticeTimeKeeper.Type decision, int position)
    {
        // The news covers all positions, but only the player's own turns are timed.
        if (position == Game.MyPosition) time.RecordTime(decision);
    }
}
