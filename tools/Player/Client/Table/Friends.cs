using Quellin.Controls;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>Somebody watches a friend's game, takes the place of a computer, and plays on.</summary>
sealed class Friends(World world, Sitting friend, Sitting watcher, Machine screen)
{
    const int Enough = 12; // turns of the friend

    /// <summary>Until the result is there.</summary>
    public async Task Play(string room)
    {
        screen.Get<JoinFriendRequestSignal>().Dispatch($"{friend.User}"); // the lobby has no button for it yet
        while (!friend.IsOver)
        {
            await world.Run(Sitting.Glance);
            bool isThere = screen.Find<TableScreen>() != null;
            if (!friend.Agrees(room) | (isThere && !watcher.Agrees($"{room}-watching"))) continue;
            await friend.Act();
            if (!isThere) continue;
            if (watcher.Comparisons > Enough && screen.Find<DrawnButton>(button => button.Name == "Sit") is { } seat) screen.Press(seat);
            else await watcher.Act();
        }
    }
}
