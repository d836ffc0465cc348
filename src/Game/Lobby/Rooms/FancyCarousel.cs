using Quellin.Controls;
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The kinds of rooms side by side. What the player hasn't reached yet stands last.</summary>
public sealed class FancyCarousel : Node
{
    const float Step = 374, First = 197;

    static readonly RoomType[] Order = [RoomType.Classic, RoomType.Solo, RoomType.Vip, RoomType.Tamble, RoomType.Practice];

    // The lobby opens again where the player has left it.
    static float share;

    readonly ScrollView scroller = new(new(1422, 560), onPaper: false) { HasBars = false };
    readonly List<FancyCarouselItem> rooms = [];

    public FancyCarousel()
    {
        Size = new(1422, 560);
        Add(scroller, Place.All());
        foreach (var type in Order) rooms.Add(scroller.Content.Add(new FancyCarouselItem(type, type => RoomClicked?.Invoke(type))));
        scroller.Scrolled += () => share = scroller.Share.X;
    }

    public event Action<RoomType>? RoomClicked;

    public FancyCarouselItem Classic => rooms[0];

    public void Show(LobbyModel lobby, int level)
    {
        foreach (var room in rooms)
        {
            bool isPractice = room.RoomType == RoomType.Practice;
            room.Active = isPractice ? lobby.IsPracticeEnabled : lobby.GetRooms()?.Exists(one => one.roomType == room.RoomType) == true;
            room.Require(room.RoomType is RoomType.Vip or RoomType.Solo ? lobby.CheckLevelRequirement(room.RoomType, level) : -1);
            room.Players = isPractice ? "Against the computer" : lobby.GetFormattedPlayerCount(room.RoomType);
        }
        SetPositions();
    }

    protected override void OnStart() => scroller.Share = new(share, 0);

    void SetPositions()
    {
        var shown = rooms.Where(room => room.Active).OrderBy(room => !room.Usable).ToList();
        scroller.Content.Size = new(20 + Step * shown.Count, Size.Y);
        for (int i = 0; i < shown.Count; i++) shown[i].Place = Place.Left(First + i * Step);
    }
}
