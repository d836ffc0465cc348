using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The kinds of rooms side by side. Those that the player hasn't unlocked yet are last.</summary>
public sealed class FancyCarousel : Node
{
    const float Glow = 24, Step = 374, First = 197 + Glow; // the card under the pointer glows beyond its edges

    static readonly RoomType[] Order = [RoomType.TreasureHunt, RoomType.Classic, RoomType.Solo, RoomType.Vip, RoomType.Tamble, RoomType.Practice];

    readonly ScrollView scroller = new(new(1422, 560), onPaper: false) { HasBars = false };
    readonly List<FancyCarouselItem> rooms = [];
    LobbyModel? lobby;

    public FancyCarousel()
    {
        Size = new(1422, 560);
        Add(scroller, Place.All(-Glow));
        foreach (var type in Order) rooms.Add(scroller.Content.Add(new FancyCarouselItem(type, Click)));
        Hunt.Active = false;
        scroller.Scrolled += () => lobby!.CarouselPlace = scroller.Share.X;
    }

    public event Action<RoomType>? RoomClicked;

    public FancyCarouselItem Classic => rooms[1];

    /// <summary>True while the classic card is hidden, because the panel with the classic rooms shows it turned over.</summary>
    public bool IsCovered => Classic.Alpha == 0;

    /// <summary>The card of the treasure hunt, which that feature shows and hides.</summary>
    public FancyCarouselItem Hunt => rooms[0];

    /// <summary>True while a new card is being presented. The player can't enter other special rooms meanwhile.</summary>
    public bool IsRevealing { get; set; }

    public void Show(LobbyModel lobby, int level)
    {
        this.lobby = lobby;
        foreach (var room in rooms.Where(room => room != Hunt))
        {
            bool isPractice = room.RoomType == RoomType.Practice;
            room.Active = isPractice ? lobby.IsPracticeEnabled : lobby.GetRooms()?.Exists(one => one.roomType == room.RoomType) == true;
            room.Require(room.RoomType is RoomType.Vip or RoomType.Solo ? lobby.CheckLevelRequirement(room.RoomType, level) : -1);
            room.Players = isPractice ? "Against the computer" : lobby.GetFormattedPlayerCount(room.RoomType);
        }
        SetPositions();
    }

    /// <summary>Moves the cards to make room for a new one, or to close the gap of one that is removed.</summary>
    /// <param name="without">The card that is removed.</param>
    public Motion Slide(FancyCarouselItem? without, float seconds)
    {
        var slide = new Timeline(this);
        int place = 0;
        foreach (var room in Shown().Where(room => room != without)) slide.Join(room.MoveXTo(First + place++ * Step, seconds));
        return slide.Call(SetPositions);
    }

    public Motion ScrollToStart(float seconds) => scroller.ScrollTo(default, seconds);

    void Click(RoomType type)
    {
        if (!IsRevealing || type is RoomType.Classic) RoomClicked?.Invoke(type);
    }

    IEnumerable<FancyCarouselItem> Shown() => rooms.Where(room => room.Active).OrderBy(room => !room.Usable);

    public void SetPositions()
    {
        var shown = Shown().ToList();
        for (int i = 0; i < shown.Count; i++)
        {
            if (shown[i].Parent == scroller.Content) // a card that is being presented gets its place later
                shown[i].Place = Place.Left(First + i * Step);
        }
        var size = new Vector2(20 + 2 * Glow + Step * shown.Count, scroller.Size.Y);
        if (size == scroller.Content.Size) return;
        float place = lobby?.CarouselPlace ?? 0;
        scroller.Content.Size = size;
        scroller.Share = new(place, 0); // keeps a carousel that was scrolled to the right end there
    }
}
