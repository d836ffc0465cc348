/*
 * Connects the table screen to the scene's life: entering when the game scene has loaded,
 * resetting the game when it unloads, and choosing the scene to return to. It also compares the
 * user's chips with the bet, on entry and before he sits down, and offers to buy coins if they
 * don't suffice.
 */
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

public sealed class GameScreenMediator(GameScreen view, TableNews news, TableServices services, IAudioManager audio, IEngineTime time,
    BuyCoinsButton buyCoins, OpenBuyCoinsPanelSignal openBuyCoinsPanel) :
    TableScreenMediator(view, news, services)
{
    const float NoticeInterval = 3; // seconds

    /// <summary>
    /// Null until the first notice. The comparison with null is false, so that notice is never held
    /// back.
    /// </summary>
    float? lastNotice;

    [SceneEvent(QuellinScenes.GameScene, SceneEventType.Loaded)]
    public void OnJoinTable()
    {
        audio.StopMusic();
        Enter();
        if (!Services.User.reconnectedWhilePlaying) ShowNotEnoughCoinsNotification(); // otherwise the bet is paid already
    }

    [SceneEvent(QuellinScenes.GameScene, SceneEventType.Unloading)]
    public void OnSceneUnloading()
    {
        ClearQueues();
        Game.Reset();
    }

    /// <summary>Tells the player that he can't pay the table's bet, but not twice within a few seconds.</summary>
    public bool ShowNotEnoughCoinsNotification()
    {
        // The result says whether coins are missing, not whether a notice appeared. Chips equal to
        // the bet are enough.
        if (Services.User.user.chips >= Game.betAmount) return false;
        float now = time.RealtimeSinceStartup;
        // After a notice at 10 s, a call at 12 s is silent and one at 13 s shows the next. Silent
        // calls don't extend the wait, as lastNotice isn't changed.
        if (now - lastNotice < NoticeInterval) return true;
        lastNotice = now;
        Services.Notifications.AddNotification(new NotificationModel("You do not have enough coins to play here.")
        {
            priority = NotificationPriority.Instant,
            actionModel = buyCoins.Create(BuyCoins)
        });
        return true;
    }

    void BuyCoins() => openBuyCoinsPanel.Dispatch(BuyCoinsPanel.Trigger.InGameSystemNotification, BuyCoinsPanel.Type.Coin,
        new(PurchaseCategory.Table, PurchaseType.CoinButton));

    protected override void OnSitButtonPressed(int viewPosition)
    {
        // The request to sit goes ahead only if the bet can be paid, even when the notice itself
        // was held back.
        if (!ShowNotEnoughCoinsNotification()) base.OnSitButtonPressed(viewPosition);
    }

    /// <summary>
    /// The scene depends on the kind of game just left, and the values describe that game to it, so
    /// they are read while Game still holds them.
    /// </summary>
    protected override void GoBack(LeaveType why, int roomId) =>
        Services.Director.ChangeScene(Game.IsTreasureHunt ? QuellinScenes.TreasureHuntScene : QuellinScenes.LobbyScene, new()
        {
            ["LeaveType"] = why,
            ["RoomId"] = roomId,
            ["RoomType"] = Game.GetRoomType(),
            ["PlayedGame"] = Game.playedGame
        });
}
