/*
 * Fills the treasure hunt model by hand with a running event and a game just won, then plays the
 * map for it. The map comes from the scene's keyed SceneMeta, is initialized, and is told a second
 * later that it is shown. A lobby button for the same model then comes in and goes out again.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>
/// The map of the treasure hunt: a won game leads to a chest. The button at the edge is for screens without the event's card.
/// </summary>
sealed class HuntPage() : TablePage("Treasure hunt")
{
    /// <summary>
    /// Seconds, fitted to Play: 0.5 is before OnShown at 1, 2.3 while the button is out (1 to 2.5),
    /// 4 and 9 after it is hidden.
    /// </summary>
    public override float[] Moments => [0.5f, 2.3f, 4, 9];

    protected override IEnumerator<Wait> Play()
    {
        Get<UserModel>().user.Cash = 340;
        var hunt = Get<TreasureHuntModel>();
        hunt.Load(new EventData { EventId = 1, RemainingTime = 183_600 });
        hunt.FromResponse(Map(step: 2), "10");
        hunt.TakeFirstVisit("10"); // the rules would open by themselves
        // Set before the map is made, so that the win is there when OnShown runs. It leads from
        // step 2 to step 3, the first of the ChestSteps.
        hunt.EndState = new()
        {
            IsWinner = true,
            NextStep = 3,
            Lives = 2,
            NextChestStep = 7,
            Prize = new() { Coins = 20_000, Cash = 25, CashItemPrizes = [new() { Id = 2, Days = 3 }] },
        };
        // Map's response still has 3 as the next chest step; these lines move the state on to 7,
        // in line with EndState.
        hunt.User.CollectedChests.Add(3);
        hunt.NextChestStep = 7;
        hunt.NextChestTime = 872;
        var scene = Get<IServiceProvider>().GetRequiredKeyedService<SceneMeta>(QuellinScenes.TreasureHuntScene);
        var map = Scene.Add((TreasureHuntView)scene.Make(), Place.All());
        map.Initialize();
        yield return Wait.For(1);
        map.OnShown();
        var button = Scene.Add(new LobbyTreasureHuntButton(hunt, Get<JoinTreasureHuntRequestSignal>()), Place.Right(118, -40));
        button.Show(animate: true);
        yield return Wait.For(1.5f);
        button.Hide();
    }

    static JoinTreasureHuntResponse Map(int step) => new()
    {
        Rule = new()
        {
            BetAmount = 5_000,
            TotalSteps = 10,
            ChestSteps = [3, 7, 9],
            BigPrize = new() { Coins = 2_000_000, Cash = 500 },
            GameType = GameType.Quellin,
        },
        UserState = new() { CurrentStep = step, Lives = 2, NextChestStep = 3, RemainingChestTime = 600 },
    };
}
