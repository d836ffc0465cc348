using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The kinds of rooms side by side. Those that the player hasn't unlocked yet are last.</summary>
public sealed class FancyCarousel : Node
{
    const float Glow = 24, Step = 374, First = 197 + Glow; // the card under the pointer glows beyond its edges
    const float Recession = 0.15f, StepAsideTime = 0.33f, ReturnTime = 0.27f;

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

    /// <summary>The middle of the first place in the view.</summary>
    public SKPoint FirstPlace => scroller.Content.IntoView(new(First, scroller.Content.Size.Y / 2));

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
        if (!IsRevealing) SetPositions(); // otherwise the cards have stepped aside for a moment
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

    /// <summary>Makes the other cards smaller while the classic one is turned over.</summary>
    /// <param name="share">From 0 to 1.</param>
    public void Recede(float share)
    {
        foreach (var room in rooms.Where(room => room != Classic)) room.Scale = new(1 - share * Recession);
    }

    /// <summary>The cards step aside while a new one is presented, leave it the first place, and shake when it lands there.</summary>
    /// <param name="landing">Seconds until it lands.</param>
    public void MakeRoom(float landing)
    {
        var cards = rooms.Where(room => room.Active && room != Hunt).Select(room => (room, room.Position.X)).ToList();
        SetPositions();
        foreach (var (room, from) in cards) StepAside(room, from, landing);
    }

    public Motion ScrollToStart(float seconds) => scroller.ScrollTo(default, seconds);

    void StepAside(FancyCarouselItem room, float from, float landing)
    {
        float to = room.Position.X, returning = landing - ReturnTime;
        room.Position = room.Position with { X = from };
        int side = room.Middle.X < Middle.X ? -1 : 1;
        new Timeline(room)
            .Wait(0.2f)
            .Append(room.MoveXTo(from + side * RoomCards.Width / 4, StepAsideTime)).Join(room.TurnTo(new(0, 0, -3 * side), ReturnTime, Ease.ElasticOut))
            .Insert(returning, room.MoveXTo(to, ReturnTime)).Insert(returning, room.TurnTo(default, ReturnTime))
            .Append(room.TurnTo(new(0, 0, side), 0.06f)).Append(room.TurnTo(default, 0.45f, Ease.ElasticOut));
    }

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
