/*
 * Shows the lobby with invented rooms, players and tables. The constructor places the view,
 * OnStart gives the model its rooms and shows them, and then Play leads through carousel, stakes
 * and tables. Play is virtual: a derived page keeps the filled lobby but replaces the whole
 * sequence, so whatever such a page needs from the lobby has to be set up in OnStart.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The lobby: the rooms, the stakes, the tables of a room.</summary>
class LobbyPage : Page
{
    static readonly string[] Names = ["Otto Krause", "Selma", "Bastian", "Robin", "Ines Moreno", "Kenji", "Zola Abara", "Pavel"];

    static readonly int[] Bets = [500, 2500, 10_000, 50_000, 250_000];

    readonly FancyLobbyView lobby = new(People.Pictures);
    readonly LobbyModel model = new() { IsPracticeEnabled = true, TotalUserCount = 2192 };
    readonly User user = new() { uid = "1001", first_name = "Marianne", level = 24, chips = 128450, Cash = 340, platform = LoginPlatform.GUEST };

    public LobbyPage(string title = "Lobby") : base(title) => Add(lobby, Place.All());

    /// <summary>
    /// Fitted to the steps of Play at 0.6, 1, 2 and 3 seconds; change them together.
    /// </summary>
    public override float[] Moments => [0.5f, 0.9f, 1.8f, 2.6f, 4.5f];

    protected override void OnStart()
    {
        // The user is at level 24, so room 6, which asks for 26, is the one above their level.
        model.SetRooms([.. Classic(), Room(6, RoomType.Solo, 596, 26), Room(7, RoomType.Vip, 312, 1), Room(15, RoomType.Tamble, 127, 1)], user.level);
        lobby.ShowUser(user, 62);
        lobby.ShowRooms(model, user);
        Run(Play());
    }

    protected virtual IEnumerator<Wait> Play()
    {
        var carousel = lobby.Find<ScrollView>()!;
        yield return Wait.For(0.6f);
        carousel.Share = Vector2.One;
        yield return Wait.For(0.4f);
        carousel.Share = Vector2.Zero;
        lobby.ShowClassicRooms(model, user);
        yield return Wait.For(1);
        // Value becomes 5, the number of stakes in Bets.
        lobby.Find<Slider>()!.Value = Bets.Length;
        yield return Wait.For(1);
        // The new amounts are passed beside the user, whose own values stay as they are: 129,950
        // chips and 300 cash.
        lobby.UpdateCurrency(user, user.chips + 1500, user.Cash - 40);
        lobby.SwitchToRoom(model.GetRoom(7)!, "312 Players");
        lobby.ShowTables([Table(3, 2500), Table(2, 10_000), Table(1, 25_000), Table(4, 5000), Table(0, 50_000)], "312 Players");
    }

    /// <summary>
    /// Rooms get the ids 1 to 5 in the order of Bets, and the prize is double the stake: 500 gives
    /// 1,000. The ids 6, 7 and 15 in OnStart must not collide with these.
    /// </summary>
    static IEnumerable<Room> Classic() =>
        Bets.Select((bet, i) => new Room { roomID = i + 1, userCount = 257, betAmount = bet, prizeAmount = 2 * bet, minEndLimit = -7, maxEndLimit = 7 });

    static Room Room(int id, RoomType type, int users, int level) => new() { roomID = id, roomType = type, userCount = users, minEntryLevel = level };

    /// <summary>
    /// Seat and stake choose the name, so tables differ but stay the same on every run. For a stake
    /// of 2,500, seat 0 gives 2500 % 8 = 4, Ines Moreno; seat 1 gives Kenji.
    /// </summary>
    static TableUser Player(int seat, long bet) => new() { UserId = 100 + seat + bet, FirstName = Names[(seat + (int)bet) % Names.Length] };

    /// <summary>
    /// There are always four places, with null for an empty one. An odd number of players also
    /// gives a lower limit of 150 and play mode 1, an even number gives 0 for both.
    /// </summary>
    static Table Table(int players, long bet) => new()
    {
        Players = [.. Enumerable.Range(0, 4).Select(i => i < players ? Player(i, bet) : null)],
        betAmount = bet,
        maxGameEndLimit = 250,
        minGameEndLimit = players % 2 * 150,
        fastPlayMode = (FastPlayMode)(players % 2),
    };
}
