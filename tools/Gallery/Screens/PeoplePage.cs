/*
 * Shows the social panel at a VIP table, then the panel for inviting guests, and presses buttons
 * in its first two rows. Play builds on the table that the base class has seated: it swaps the
 * room, adds a spectator and puts the player views into the scene before the panels.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The people at the table, and those who can be invited.</summary>
sealed class PeoplePage() : TablePage("People at a table")
{
    static readonly string[] Guests = ["Robin", "Kenji", "Zola Marie", "Bruno", "Lin", "Selma", "Dora Kaya"];

    public override float[] Moments => [1, 3.5f, 4.9f];

    protected override IEnumerator<Wait> Play()
    {
        // This list takes the place of the room from Seat, so RoomId has to change to 2 as well.
        Get<LobbyModel>().SetRooms([new() { roomID = 2, roomType = RoomType.Vip, gameType = GameType.Quellin }], level: 24);
        Model.RoomId = 2;
        Model.AddSpectator(Person(19, "Greta Holm", 38_100, 12));
        Scene.Add(Get<PlayerViewManager>()).SetupPlayerViews(Model.players, 0, isSpectator: false);
        var (people, guests) = (Scene.Add(Get<SocialPanel>()), Scene.Add(Get<ChallengePanel>()));
        yield return Wait.Frame;
        people.Open();
        people.Find<TabBar>()!.Selected = 2;
        yield return Wait.For(1.5);
        people.Close();
        guests.Show();
        // Ids start at 30, clear of the players and the spectator. Chips and level grow with the
        // index: Robin has 9,750 at level 8, Dora Kaya 515,550 at level 38.
        guests.LoadList([], [.. Guests.Select((name, i) => Person(30 + i, name, 9_750 + 84_300 * i, 8 + i * 5))]);
        yield return Wait.For(2.2);
        // Walks the cells of the first two rows; each cell has to contain a button.
        foreach (var button in guests.Find<RowList>()!.Content.Children.Take(2).SelectMany(row => row.Children).Select(cell => cell.Find<Button>()!))
        {
            Stage!.Press(button.Middle);
            Stage.Release(button.Middle);
        }
    }
}
