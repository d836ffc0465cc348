using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Who the player is and where he can play: the kinds of rooms, or the tables of the room that he is in.</summary>
public sealed class FancyLobbyView : Node
{
    const float RoomsTop = 112, FadeTime = 0.21f;

    readonly UserProfile profile = new();
    readonly FancyCarousel carousel = new();
    readonly TableList tables;
    readonly ClassicRoomController classicRooms = new();
    readonly SettingsView settings = new();
    readonly ProfilePictureHelper pictures;
    readonly Label players = new("", Text.Small, Palette.Mist, width: 400, align: Align.Center);

    public FancyLobbyView(ProfilePictureHelper pictures)
    {
        this.pictures = pictures;
        tables = new(pictures) { Active = false };
        Add(new Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);
        Add(profile, Place.TopLeft(0, 0).ByEdge);
        var logo = Add(new Drawing(220, 70, (canvas, area) => Marks.Logo(canvas, area.MidX, area.MidY, 196)), Place.Top(50));
        Add(carousel, size => Across(carousel, size));
        Add(tables, size =>
        {
            logo.Active = size.X > Stage.Narrow;
            return Across(tables, size);
        });
        Add(new Footer(() => PlayNowClicked?.Invoke(), settings.Open), new Place(new(0.5f, 0), new(0, 51)) { Fill = new(1, 0) });
        Add(players, Place.Bottom(23));
        Add(classicRooms);
        Add(settings);
        carousel.RoomClicked += OnRoomClicked;
        classicRooms.PlayClicked += room => RoomClicked?.Invoke(room.roomID);
        tables.LeaveClicked += () => LeaveRoomClicked?.Invoke();
        tables.SitClicked += (table, seat) => SitClicked?.Invoke(table, seat);
    }

    public event Action<RoomType>? RoomTypeClicked;
    public event Action<int>? RoomClicked;
    public event Action? ClassicClicked, PlayNowClicked, LeaveRoomClicked;
    public event Action<long, int>? SitClicked;

    public bool IsInRoom => tables.Active;

    public void ShowUser(User user, int experiencePercentage) => profile.SetData(user, experiencePercentage, pictures);

    public void UpdateCurrency(User user, long oldChipAmount, long oldCashAmount)
    {
        profile.UpdateCurrency(user, oldChipAmount, oldCashAmount, animate: true);
        if (classicRooms.IsOpen) classicRooms.UpdateRoomData();
    }

    public void ShowRooms(LobbyModel lobby, User user)
    {
        carousel.Show(lobby, user.level);
        players.Text = lobby.GetFormattedTotalCount();
    }

    public void ShowClassicRooms(LobbyModel lobby, User user) => classicRooms.Show(lobby, user, carousel.Classic);

    public void SwitchToRoom(Room room, string players)
    {
        tables.ShowRoom(room, players);
        Change(carousel, tables);
    }

    public void SwitchToCarousel() => Change(tables, carousel);

    public void ShowTables(IEnumerable<Protocol.Table> list) => tables.SetData(list);

    void OnRoomClicked(RoomType type)
    {
        if (type == RoomType.Classic) ClassicClicked?.Invoke();
        else RoomTypeClicked?.Invoke(type);
    }

    static Place Across(Node rooms, System.Numerics.Vector2 window)
    {
        rooms.Size = new(window.X, RoomCards.Height);
        return Place.TopLeft(0, RoomsTop).ByEdge;
    }

    void Change(Node from, Node to)
    {
        if (classicRooms.IsOpen) classicRooms.Close();
        if (to.Active) return;
        (from.Active, to.Active, to.Alpha) = (false, true, 0);
        to.FadeTo(1, FadeTime);
    }

    sealed class Footer : Node
    {
        public Footer(Action play, Action settings)
        {
            Size = new(1422, 102);
            Add(new Drawing((canvas, area) => Surfaces.Glass(canvas, new(-30, 0, area.Right + 30, area.Bottom + 40), 0)), Place.All());
            Add(new DrawnButton(96, 80, DrawSettings, settings) { Name = "Settings" }, Place.TopRight(84, 50));
            Add(new Button("Play now", Kind.Go, play, Icon.Play) { Size = new(340, 86) }, Place.Top(17));
        }

        static void DrawSettings(SKCanvas canvas, SKRect area, Press press)
        {
            var ink = press == Press.Normal ? Palette.Paper : Palette.Glow;
            Icons.Draw(canvas, Icon.Settings, area.MidX, 28, 38, ink);
            Text.Draw(canvas, "Settings", area.MidX, 66, Text.Small, press == Press.Normal ? Palette.Mist : ink, Align.Center);
        }
    }
}
