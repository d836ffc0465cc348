using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Shows each player's messages beside his seat, and those of spectators beside their icon.</summary>
public sealed class ChatBubbleController : Node, ITableAddOn
{
    const int SpectatorIndex = SeatPlaces.Count;

    const float Tail = 13, WatchersTop = 80;

    readonly SettingsModel settings;
    readonly GameModel game;
    readonly ChatBubble[] bubbles;
    TableScreen? table;
    long shownTable;
    int bottomSeat;

    public ChatBubbleController(SettingsModel settings, GameModel game, ChatSignal chat, LeaveTableNotifySignal left,
        UserJoinedTableSignal joined, JoinTableSignal table)
    {
        this.settings = settings;
        this.game = game;
        bubbles =
        [
            .. Enumerable.Range(0, SpectatorIndex).Select(seat => new ChatBubble(_ => PlaceAt(seat))),
            new(_ => BesideWatchers, tailY: WatcherSign.MiddleY - WatchersTop)
        ];
        this.Listen(chat, OnChat);
        this.Listen(left, OnLeft);
        this.Listen(joined, _ => ForgetIfTurned());
        this.Listen(table, _ => ForgetIfTurned());
    }

    bool ITableAddOn.InPractice => false;

    void ITableAddOn.AddTo(TableScreen table)
    {
        this.table = table;
        for (int seat = 0; seat < SpectatorIndex; seat++) table.SeatSlot(seat).Add(bubbles[seat]);
        table.AboveCards.Add(bubbles[SpectatorIndex]);
        table.AboveCards.Add(this);
        shownTable = game.tableId;
        bottomSeat = game.MyPosition;
    }

    void OnChat(ChatItem item)
    {
        bool isSpectator = item.position == QuellinConstants.SpectatorPosition;
        bool isWanted = settings.Chat && (isSpectator ? settings.SpectatorChatBubbles : settings.PlayerChatBubbles);
        if (isWanted) bubbles[isSpectator ? SpectatorIndex : item.position].Say(item);
    }

    void OnLeft(LeaveTableNotifyResponse guest)
    {
        if (guest.userLeft is >= 0 and < SpectatorIndex) bubbles[game.GetViewPosition((int)guest.userLeft)].Reset();
    }

    // When the player sits down the table turns, and the open bubbles would be beside the wrong seats. At another table they would be beside strangers.
    void ForgetIfTurned()
    {
        bool isSameTable = shownTable == game.tableId;
        if (isSameTable && bottomSeat == game.MyPosition) return;
        shownTable = game.tableId;
        bottomSeat = game.MyPosition;
        foreach (var bubble in isSameTable ? bubbles[..SpectatorIndex] : bubbles) bubble.Reset();
    }

    (Side, Place) PlaceAt(int seat)
    {
        bool isNarrow = table?.Size.X < Stage.Narrow, hasBid = table?.IsBidShown(seat) == true;
        var (tail, tip) = TipAt((ProfilePosition)seat, isNarrow, hasBid, isAsked: table?.IsAsking == true);
        return (tail, tail switch
        {
            Side.Left => Place.Center(tip.X + Tail, tip.Y) with { Pivot = new(0, 0.5f) },
            Side.Right => Place.Center(tip.X - Tail, tip.Y) with { Pivot = new(1, 0.5f) },
            Side.Top => Place.Center(tip.X, tip.Y - Tail) with { Pivot = new(0.5f, 1) },
            Side.Bottom => Place.Center(tip.X, tip.Y + Tail) with { Pivot = new(0.5f, 0) }
        });
    }

    // Measured from the middle of the player's picture. Bubbles must not cover bids, and questions must not cover bubbles. In a narrow
    // window the player's own bubble reaches below the right seat.
    static (Side Tail, Vector2 Tip) TipAt(ProfilePosition seat, bool isNarrow, bool hasBid, bool isAsked) => seat switch
    {
        ProfilePosition.BOTTOM => (Side.Left, new(isAsked ? 330 : 244, 10)),
        ProfilePosition.LEFT => (Side.Top, new(16, isNarrow && hasBid ? -151 : -73)),
        ProfilePosition.TOP when isNarrow && hasBid && isAsked => (Side.Right, new(-130, -4)),
        ProfilePosition.TOP when isNarrow && hasBid => (Side.Top, new(178, -44)),
        ProfilePosition.TOP => (Side.Left, new(hasBid ? 238 : 70, -4)),
        ProfilePosition.RIGHT when isNarrow => (Side.Bottom, new(-22, 56)),
        ProfilePosition.RIGHT => (Side.Top, new(-22, -73))
    };

    // Between the header and the player on the left there is room for the longest message.
    static (Side, Place) BesideWatchers => (Side.Left, Place.TopLeft(WatcherSign.Right + Tail, WatchersTop).ByEdge);
}
