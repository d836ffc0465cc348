/*
 * Keeps one gift spot for each seat of the table and shows there what the game model holds. The
 * spots are ordered as the player sees the seats, while signals and the model use the server's
 * seats, so GetViewPosition stands between the two. Show sets a seat's gift at once; a gift just
 * given goes through the gift queue instead and flies from its sender's spot. Each queued task
 * must call its done callback, or the gifts behind it would wait for good.
 */
using System.Numerics;
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Framework.Tasks;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The gifts beside the players. New ones fly there one after the other.</summary>
public sealed class GiftsController : Node, ITableAddOn
{
    // From the middle of the player's picture.
    static readonly Vector2[] Places = [new(216, 0), new(0, -124), new(-98, -6), new(0, -124)];

    readonly GameModel game;
    readonly GiftsModel gifts;
    readonly ITaskService tasks;
    /// <summary>
    /// Indexed by the seat as the player sees it, like Places.
    /// </summary>
    readonly GiftSpot[] spots;
    readonly Node watchers = new(); // their gifts come from there
    /// <summary>
    /// Null until AddTo has run, which is why OnGiven asks before using it.
    /// </summary>
    TableScreen? table;
    bool areHidden;

    public GiftsController(GameModel game, GiftsModel gifts, ITaskService tasks,
        [FromKeyedServices("GiftRepository")] IImageRepository images,
        ShowGiftPanelSignal showPanel, SendGiftSignal given, JoinTableSignal joinedTable, UserJoinedTableSignal joined,
        LeaveTableNotifySignal left)
    {
        this.game = game;
        this.gifts = gifts;
        this.tasks = tasks;
        spots = [.. Places.Select((_, seat) => new GiftSpot(new(images, gifts), () => showPanel.Dispatch(seat)))];
        this.Listen(given, OnGiven);
        this.Listen(joinedTable, _ => ShowAll());
        this.Listen(joined, guest => Show(guest.position));
        // Clamped before the cast, so that a huge number can't wrap round to a real seat. 7
        // becomes 4 and -5 becomes -1, and Show ignores both.
        this.Listen(left, guest => Show((int)Math.Clamp(guest.userLeft, -1, Places.Length)));
    }

    bool ITableAddOn.InPractice => false;

    void ITableAddOn.AddTo(TableScreen table)
    {
        this.table = table;
        for (int seat = 0; seat < spots.Length; seat++) table.SeatSlot(seat).Add(spots[seat], Place.Center(Places[seat].X, Places[seat].Y));
        foreach (var seat in (ProfilePosition[])[ProfilePosition.BOTTOM, ProfilePosition.TOP]) // at the other seats it stands below the wings
            table.ProfileAt((int)seat).WingsMoved += isOpen => MoveGift(spots[(int)seat], isOpen);
        table.AboveCards.Add(watchers, Place.TopLeft(56, 114));
        table.AboveCards.Add(this);
        table.HandsShown += hides =>
        {
            areHidden = hides;
            ShowAll();
        };
    }

    protected override void OnStart() => ShowAll();

    /// <summary>Clears the queue, because the lobby uses it next.</summary>
    protected override void OnDestroy() => tasks.StopAndClearAll(TaskQueueType.Gift);

    void ShowAll()
    {
        for (int seat = 0; seat < Places.Length; seat++) Show(seat);
    }

    /// <param name="seat">The server's; others are ignored.</param>
    void Show(int seat)
    {
        if (seat < 0 || seat >= Places.Length) return;
        // From here on the spot belongs to the view, but the model is still read with the server's
        // seat.
        var spot = spots[game.GetViewPosition(seat)];
        // An empty seat fails the pattern too, so only a human player has a visible spot.
        spot.Active = !areHidden && game.players?[seat] is { isBot: false };
        // A missing list or entry counts as id 0. SetGift also ends a flight that is under way to
        // this spot and calls its callback, so the queue goes on.
        spot.SetGift(gifts.GetGiftById(game.gifts?.ElementAtOrDefault(seat) ?? 0));
    }

    static void MoveGift(GiftSpot spot, bool areWingsOpen)
    {
        if (areWingsOpen) spot.WingsOpen();
        else spot.WingsClosed();
    }

    void OnGiven(SendGiftResponse gift)
    {
        if (IsSeat(gift.Sender) && game.GetUserFromPosition(gift.Sender) is { } sender) table?.OnUpdatedUserInfo(sender.longUID);
        // Remembered now, because someone else may sit there when the task's turn comes.
        var receiver = game.GetUserFromPosition(gift.Receiver);
        tasks.Enqueue(TaskQueueType.Gift, new CallbackActionTask(done =>
        {
            if (game.GetUserFromPosition(gift.Receiver)?.uid == receiver?.uid) Fly(gift, done);
            else done(); // he has left while the gift waited for those before it
        }));
    }

    void Fly(SendGiftResponse gift, Action done)
    {
        // A sender who has no seat is a watcher, and his gift starts at the common node.
        Node from = IsSeat(gift.Sender) ? spots[game.GetViewPosition((int)gift.Sender)] : watchers;
        spots[game.GetViewPosition(gift.Receiver)].ReceiveGift(gifts.GetGiftById(gift.Id), from, done);
    }

    /// <summary>
    /// With four places, 3 is still a seat and 4 is a watcher.
    /// </summary>
    static bool IsSeat(long position) => position < Places.Length;
}
