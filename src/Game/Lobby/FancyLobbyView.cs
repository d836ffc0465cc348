using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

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
    readonly LogoStateSwitcher logo = new();
    readonly Footer footer;
    readonly ProfilePictureHelper pictures;

    public FancyLobbyView(ProfilePictureHelper pictures)
    {
        this.pictures = pictures;
        tables = new(pictures) { Active = false };
        Add(new Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);
        Add(profile, Place.TopLeft(0, 0).ByEdge);
        Add(logo, size =>
        {
            logo.Active = size.X > Stage.Narrow;
            return Place.Top(50);
        });
        Add(carousel, size => Across(carousel, size));
        Add(tables, size => Across(tables, size));
        footer = Add(new Footer(() => PlayNowClicked?.Invoke(), settings.Open), Place.Bottom(51) with { Fill = Vector2.UnitX });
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
        classicRooms.Refresh();
    }

    public void ShowRooms(LobbyModel lobby, User user)
    {
        carousel.Show(lobby, user.level);
        footer.Players = lobby.GetFormattedTotalCount();
        classicRooms.Refresh();
    }

    public void ShowClassicRooms(LobbyModel lobby, User user) => classicRooms.Show(lobby, user, carousel.Classic);

    public void SwitchToRoom(Room room, string players)
    {
        tables.ShowRoom(room, players);
        logo.SwitchState(room.roomType);
        Change(carousel, tables);
    }

    public void SwitchToCarousel()
    {
        logo.ShowDefaultLogo();
        Change(tables, carousel);
    }

    public void ShowTables(IEnumerable<Protocol.Table> list, string players) => tables.SetData(list, players);

    void OnRoomClicked(RoomType type)
    {
        if (type == RoomType.Classic) ClassicClicked?.Invoke();
        else RoomTypeClicked?.Invoke(type);
    }

    static Place Across(Node rooms, Vector2 window)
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
}
