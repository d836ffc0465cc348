using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Lets everybody's words appear beside him, and those of the watchers below their sign.</summary>
public sealed class ChatBubbleController : Node, ITableAddOn
{
    const int SpectatorIndex = SeatPlaces.Count;

    // From the middle of the player's picture to the tip of the tail.
    static readonly (Side Tail, Vector2 Tip)[] Places =
        [(Side.Left, new(244, 10)), (Side.Top, new(16, -73)), (Side.Left, new(70, -4)), (Side.Top, new(-22, -73))];

    readonly SettingsModel settings;
    readonly GameModel game;
    readonly ChatBubble[] bubbles;
    TableScreen? table;
    int bottomSeat;

    public ChatBubbleController(SettingsModel settings, GameModel game, ChatSignal chat, LeaveTableNotifySignal left,
        UserJoinedTableSignal joined, JoinTableSignal table)
    {
        this.settings = settings;
        this.game = game;
        bubbles = [.. Places.Select((place, seat) => new ChatBubble(place.Tail, _ => PlaceAt(seat))), new(Side.Top, BelowWatchers)];
        this.Listen(chat, OnChat);
        this.Listen(left, OnLeft);
        this.Listen(joined, _ => ForgetIfTurned());
        this.Listen(table, _ => ForgetIfTurned());
    }

    bool ITableAddOn.InPractice => false;

    void ITableAddOn.AddTo(TableScreen table)
    {
        this.table = table;
        for (int seat = 0; seat < Places.Length; seat++) table.SeatSlot(seat).Add(bubbles[seat]);
        table.AboveCards.Add(bubbles[SpectatorIndex]);
        table.AboveCards.Add(this);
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

    // The table turns when the player sits down: what is said would appear beside others.
    void ForgetIfTurned()
    {
        if (bottomSeat == game.MyPosition) return;
        bottomSeat = game.MyPosition;
        foreach (var bubble in bubbles[..SpectatorIndex]) bubble.Reset();
    }

    Place PlaceAt(int seat)
    {
        var (tail, tip) = Places[seat];
        if (table?.IsBidShown(seat) == true) tip += WayPastBid(seat);
        return tail == Side.Left
            ? Place.Center(tip.X + 13, tip.Y) with { Pivot = new(0, 0.5f) }
            : Place.Center(tip.X, tip.Y - 13) with { Pivot = new(0.5f, 1) };
    }

    // At the other seats bids are shown on another side; in a narrow window those at the edges have them below.
    Vector2 WayPastBid(int seat) => (ProfilePosition)seat switch
    {
        ProfilePosition.TOP => new(168, 0),
        ProfilePosition.LEFT or ProfilePosition.RIGHT when table!.Size.X < Stage.Narrow => new(0, -78),
        _ => default
    };

    // Long words would leave the window.
    static Place BelowWatchers(Vector2 size) => Place.TopLeft(Math.Max(62, size.X / 2 + 12), 141) with { Pivot = new(0.5f, 1) };
}
