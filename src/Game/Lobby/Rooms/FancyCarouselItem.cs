/*
 * Draws one kind of room as a card and reports a click together with its room type. The type is
 * fixed at construction and decides name and art, while the player count and the level lock change
 * later, and each redraws the card only when its value differs.
 */
using Quellin.Controls;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The card of a kind of room.</summary>
public sealed class FancyCarouselItem : Control
{
    string players = "";
    /// <summary>
    /// Any value below 0 means open. From 0 on, Draw lays the lock with this number over the card.
    /// </summary>
    int requiredLevel = -1;

    public FancyCarouselItem(RoomType roomType, Action<RoomType> click)
    {
        RoomType = roomType;
        Name = RoomCards.Name(Kind);
        Size = new(RoomCards.Width, RoomCards.Height);
        Clicked += click;
    }

    public event Action<RoomType>? Clicked;

    public RoomType RoomType { get; }

    RoomKind Kind => KindOf(RoomType);

    public string Players { get => players; set { if (Set(ref players, value)) Redraw(); } }

    /// <summary>
    /// A locked card stays opaque, since the lock drawn over it already shows its state.
    /// </summary>
    protected override float AlphaWhenOff => 1;

    /// <summary>
    /// RoomSign uses this mapping too. A new room type needs an arm here, because a value without
    /// one throws.
    /// </summary>
    public static RoomKind KindOf(RoomType type) => type switch
    {
        RoomType.Classic => RoomKind.Classic,
        RoomType.Vip => RoomKind.Vip,
        RoomType.Solo => RoomKind.Solo,
        RoomType.Tamble => RoomKind.Tamble,
        RoomType.Practice => RoomKind.Practice,
        RoomType.TreasureHunt => RoomKind.Hunt
    };

    /// <param name="level">The level that the player needs; below 0 if the room is open to him.</param>
    public void Require(int level)
    {
        if (level == requiredLevel) return;
        requiredLevel = level;
        Usable = level < 0;
        Redraw();
    }

    protected override void Click() => Clicked?.Invoke(RoomType);

    protected override void Draw(SKCanvas canvas)
    {
        RoomCards.Draw(canvas, Area, Kind, RoomType == RoomType.Practice ? Icon.Robot : Icon.Friends, players, State == Press.Hover);
        if (requiredLevel >= 0) Surfaces.Locked(canvas, Area, RoomCards.Radius, $"Level: {requiredLevel}");
        DrawFocus(canvas, Area, RoomCards.Radius);
    }
}
