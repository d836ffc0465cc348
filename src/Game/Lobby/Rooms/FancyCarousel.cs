using Quellin.Controls;
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The kinds of rooms side by side. What the player hasn't reached yet stands last.</summary>
public sealed class FancyCarousel : Node
{
    const float Glow = 24, Step = 374, First = 197 + Glow; // the card under the pointer glows beyond its edges

    static readonly RoomType[] Order = [RoomType.Classic, RoomType.Solo, RoomType.Vip, RoomType.Tamble, RoomType.Practice];

    readonly ScrollView scroller = new(new(1422, 560), onPaper: false) { HasBars = false };
    readonly List<FancyCarouselItem> rooms = [];
    LobbyModel? lobby;

    public FancyCarousel()
    {
        Size = new(1422, 560);
        Add(scroller, Place.All(-Glow));
        foreach (var type in Order) rooms.Add(scroller.Content.Add(new FancyCarouselItem(type, type => RoomClicked?.Invoke(type))));
        scroller.Scrolled += () => lobby!.CarouselPlace = scroller.Share.X;
    }

    public event Action<RoomType>? RoomClicked;

    public FancyCarouselItem Classic => rooms[0];

    public void Show(LobbyModel lobby, int level)
    {
        this.lobby = lobby;
        foreach (var room in rooms)
        {
            bool isPractice = room.RoomType == RoomType.Practice;
            room.Active = isPractice ? lobby.IsPracticeEnabled : lobby.GetRooms()?.Exists(one => one.roomType == room.RoomType) == true;
            room.Require(room.RoomType is RoomType.Vip or RoomType.Solo ? lobby.CheckLevelRequirement(room.RoomType, level) : -1);
            room.Players = isPractice ? "Against the computer" : lobby.GetFormattedPlayerCount(room.RoomType);
        }
        SetPositions();
    }

    void SetPositions()
    {
        var shown = rooms.Where(room => room.Active).OrderBy(room => !room.Usable).ToList();
        for (int i = 0; i < shown.Count; i++) shown[i].Place = Place.Left(First + i * Step);
        bool isFirst = scroller.Content.Size.X == 0;
        scroller.Content.Size = new(20 + 2 * Glow + Step * shown.Count, scroller.Size.Y);
        if (isFirst) scroller.Share = new(lobby!.CarouselPlace, 0);
    }
}
