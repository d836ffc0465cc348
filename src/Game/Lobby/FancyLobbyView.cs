using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The lobby: the player's profile, and the kinds of rooms or the tables of the current room.</summary>
public sealed class FancyLobbyView : Node
{
    const float RoomsTop = 112, FadeTime = 0.21f;
    const float RoomForLogo = 1370; // the width at which it doesn't touch the player's cash

    readonly FancyCarousel carousel = new();
    readonly TableList tables;
    readonly ClassicRoomController classicRooms = new();
    readonly LogoStateSwitcher logo = new();
    readonly Footer footer;
    readonly ProfilePictureHelper pictures;

    public FancyLobbyView(ProfilePictureHelper pictures)
    {
        this.pictures = pictures;
        tables = new(pictures) { Active = false };
        Add(new Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);
        Add(HeaderRight, Place.All());
        Add(logo, size =>
        {
            logo.Active = size.X > RoomForLogo;
            return Place.Top(50);
        });
        Add(carousel, size => Across(carousel, size));
        Add(tables, size => Across(tables, size));
        Add(Profile, Place.TopLeft(0, 0).ByEdge); // added last, because chips that the player wins fly over the rooms
        Add(new Drawing(DrawFooterGround), Place.Ground);
        footer = Add(new Footer(() => PlayNowClicked?.Invoke()), Place.Bottom(51) with { Fill = Vector2.UnitX });
        Add(classicRooms);
        Add(Panels, Place.All());
        carousel.RoomClicked += OnRoomClicked;
        classicRooms.Turned += carousel.Recede;
        classicRooms.PlayClicked += room => RoomClicked?.Invoke(room.roomID);
        classicRooms.BuyCoinsClicked += room => BuyCoinsClicked?.Invoke(room);
        tables.CreateTableClicked += () => CreateTableClicked?.Invoke();
        tables.LeaveClicked += () => LeaveRoomClicked?.Invoke();
        tables.SitClicked += (table, seat) => SitClicked?.Invoke(table, seat);
    }

    public event Action<RoomType>? RoomTypeClicked;
    public event Action<int>? RoomClicked;
    public event Action? ClassicClicked, PlayNowClicked, CreateTableClicked, LeaveRoomClicked;
    public event Action<long, int>? SitClicked;

    /// <summary>Raised when the player has too few chips for a room.</summary>
    public event Action<Room>? BuyCoinsClicked;

    /// <summary>Raised when the player sees the tables of a room.</summary>
    public event Action? RoomShown;

    /// <summary>Raised when the player sees the kinds of rooms.</summary>
    public event Action? CarouselShown;

    /// <summary>The player's picture, level, chips and cash.</summary>
    public UserProfile Profile { get; } = new();

    /// <summary>For features: a row beside the logo, starting at the right edge of the window.</summary>
    public SlotRow HeaderRight { get; } = new(edge: 20, gap: 20, middle: 50, fromRight: true);

    /// <summary>For features: footer buttons, starting at the left edge of the window.</summary>
    public SlotRow FooterLeft => footer.Left;

    /// <summary>For features: footer buttons, starting at the right edge of the window.</summary>
    public SlotRow FooterRight => footer.Right;

    /// <summary>For features: the cards of the rooms.</summary>
    public FancyCarousel Carousel => carousel;

    /// <summary>For features: panels that cover the lobby.</summary>
    public Node Panels { get; } = new();

    public bool IsInRoom => tables.Active;

    public void ShowUser(User user, int experiencePercentage) => Profile.SetData(user, experiencePercentage, pictures);

    public void UpdateCurrency(User user, long oldChipAmount, long oldCashAmount)
    {
        Profile.UpdateCurrency(user, oldChipAmount, oldCashAmount, animate: true);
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
        RoomShown?.Invoke();
    }

    public void SwitchToCarousel()
    {
        logo.ShowDefaultLogo();
        Change(tables, carousel);
        CarouselShown?.Invoke();
    }

    public void ShowTables(IEnumerable<Protocol.Table> list, string players) => tables.SetData(list, players);

    void OnRoomClicked(RoomType type)
    {
        if (type == RoomType.Classic) ClassicClicked?.Invoke();
        else RoomTypeClicked?.Invoke(type);
    }

    // The window may be higher than the view, so the ground is drawn down to the window's lower edge.
    static void DrawFooterGround(SKCanvas canvas, SKRect window)
    {
        float top = window.MidY + Stage.Height / 2 - Footer.Height;
        Surfaces.Glass(canvas, new(window.Left - 30, top, window.Right + 30, window.Bottom + 40), 0);
    }

    static Place Across(Node rooms, Vector2 window)
    {
        rooms.Size = new(window.X, RoomCards.Height);
        return Place.TopLeft(0, RoomsTop).ByEdge;
    }

    void Change(Node from, Node to)
    {
        if (to.Active) return;
        classicRooms.Close();
        from.Active = false;
        to.Active = to.Arriving = true;
        to.Alpha = 0;
        to.FadeTo(1, FadeTime).Then(() => to.Arriving = false);
    }
}
