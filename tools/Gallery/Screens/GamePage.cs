/*
 * Sets up a game screen for derived pages: OnStart makes it from the scene's registration, joins a
 * table, lays out the seats, deals twelve cards, and then calls the base.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The whole screen of a table in the middle of a round.</summary>
abstract class GamePage(string title) : TablePage(title)
{
    static readonly int[] Hand = [38, 34, 30, 24, 20, 9, 5, 1, 51, 49, 45, 41];

    /// <summary>
    /// Null until OnStart has made it, so constructors must not use it.
    /// </summary>
    protected GameScreen Screen { get; private set; } = null!;

    protected override void OnStart()
    {
        Screen = Scene.Add((GameScreen)Get<IServiceProvider>().GetRequiredKeyedService<SceneMeta>(QuellinScenes.GameScene).Make(), Place.All());
        (Model.dealerPosition, Model.round) = (3, 2);
        Screen.OnJoinTableResponse(new() { betAmount = 2500, winnerPrize = 5000, minGameLimit = -7, maxGameLimit = 7 }, Model.Room);
        Screen.LayOutSeats();
        Deal(Hand);
        // Last, so that what the base starts finds the screen ready.
        base.OnStart();
    }

    protected void Deal(int[] hand) => Screen.InitializeViewOnGameDataUpdate(new() { hand = hand, gameState = (int)ServerGameState.MAKE_BID }, hiddenCards: 0);

    protected static void Nothing() { }
}
