using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Who the player is, what he has, and the rooms.</summary>
public sealed class FancyLobbyView : Node
{
    const float Step = 374, First = 197;

    readonly Label name = new("", Text.Label, Palette.Paper);
    readonly Label chips = new("", Text.Label, Palette.Paper) { Signs = [Signs.Of(Token.Chip)] };
    readonly ScrollView rooms = new(new(1422, 560), onPaper: false);

    public FancyLobbyView()
    {
        Add(new Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);
        Add(name, Place.TopLeft(20, 34).ByEdge);
        Add(chips, Place.TopLeft(246, 34).ByEdge);
        Add(rooms, new Place(new(0.5f), new(0, 27)) { Fill = new(1, 0) });
    }

    public event Action<Room>? RoomClicked;

    public void ShowUser(UserModel model)
    {
        name.Text = model.GetFirstName(toUpper: false);
        chips.Show("<sprite=0> {0}", TextUtil.GetFormattedChipString(model.user.chips));
    }

    public void ShowRooms(LobbyModel lobby)
    {
        rooms.Content.Clear();
        var cards = (lobby.GetRooms() ?? []).DistinctBy(room => room.roomType).ToList();
        rooms.Content.Size = new(First + cards.Count * Step, 560);
        for (int i = 0; i < cards.Count; i++)
            rooms.Content.Add(Card(cards[i], lobby.GetFormattedPlayerCount(cards[i].roomType)), Place.Left(First + i * Step));
    }

    DrawnButton Card(Room room, string players) =>
        new(RoomCards.Width, RoomCards.Height,
            (canvas, area, press) => RoomCards.Draw(canvas, area, KindOf(room.roomType), Icon.Friends, players, press == Press.Hover),
            () => RoomClicked?.Invoke(room))
        { Name = room.Name };

    static RoomKind KindOf(RoomType type) => type switch
    {
        RoomType.Classic => RoomKind.Classic,
        RoomType.Vip => RoomKind.Vip,
        RoomType.Solo => RoomKind.Solo,
        RoomType.Tamble => RoomKind.Tamble,
        RoomType.Practice => RoomKind.Practice,
        RoomType.TreasureHunt => RoomKind.Hunt
    };
}
