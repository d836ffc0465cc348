/*
 * Stands between the gift spots, the panel and the server. A press on a spot arrives as a seat in
 * the player's view; Show turns it into the server's seat, remembers the receiver and opens the
 * panel. While it is open, changes of gifts, balance or game make Refresh judge the gifts again,
 * and several events close it. A chosen gift closes the panel and goes out as a request for the
 * remembered seat.
 */
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Opens the gift panel for a player, and determines which gifts he may get. The server checks it again.</summary>
public sealed class TableGifts : Node, ITableAddOn
{
    readonly GiftsPanel panel;
    readonly UserModel userModel;
    readonly GameModel game;
    readonly GiftsModel gifts;
    readonly INotificationService notifications;
    /// <summary>
    /// Kept when the panel closes, because the request is sent after that.
    /// </summary>
    int position = -1; // the receiver's seat
    /// <summary>
    /// Tells whether the seat still holds the same player after the table is joined again.
    /// </summary>
    long receiver; // his id

    public TableGifts(GiftsPanel panel, UserModel userModel, GameModel game, GiftsModel gifts, INotificationService notifications,
        ShowGiftPanelSignal showPanel, GiftItemClickSignal giftClicked, SendGiftRequestSignal sendGift, SendGiftSignal given,
        RefreshUserInfoSignal balanceChanged, GameResultSignal gameEnded, LeaveTableNotifySignal left, JoinTableSignal joinedTable,
        GameScreenPopupToggleSignal choicesToggled, SwipeDetectedSignal swipe, SendGiftResponseSignal answered, LoadingWidgetService waiting)
    {
        this.panel = panel;
        this.userModel = userModel;
        this.game = game;
        this.gifts = gifts;
        this.notifications = notifications;
        this.Listen(giftClicked, gift =>
        {
            panel.Close();
            waiting.ShowCanvasWithHideSignals(answered); // who sees nothing happen would buy it again
            sendGift.Dispatch(gift.Id, (short)position);
        });
        this.Listen(showPanel, Show);
        this.Listen(given, _ => Refresh());
        this.Listen(balanceChanged, (_, _) => Refresh());
        this.Listen(gameEnded, (_, _) => Refresh());
        this.Listen(left, guest => CloseIf(guest.userLeft == position));
        this.Listen(joinedTable, _ => OnJoinedTable());
        this.Listen(choicesToggled, CloseIf);
        this.Listen(swipe, direction => CloseIf(direction == SwipeDirection.Up));
    }

    bool ITableAddOn.InPractice => false;

    void ITableAddOn.AddTo(TableScreen table)
    {
        table.AboveQuestions.Add(panel);
        table.Panels.Add(this);
    }

    // After a lost connection the player joins the same table again, where the receiver may still be.
    void OnJoinedTable()
    {
        // An empty seat gives null, which differs from any id, so the panel closes then too.
        CloseIf(game.GetUserFromPosition(position)?.longUID != receiver);
        Refresh();
    }

    void Show(int viewSeat)
    {
        int seat = Utils.ConvertViewPositionToServerPosition(game.MyPosition, viewSeat);
        var player = game.GetUserFromPosition(seat);
        // Must be found before position is overwritten. A second press on the same player's spot
        // thus closes the panel, and a press on another's switches to him.
        bool isSame = panel.IsOpen && seat == position;
        position = seat;
        bool isCatalogueMissing = gifts.GetFullCategories().Count == 0;
        if (isCatalogueMissing) notifications.Apologise();
        if (isSame || isCatalogueMissing || player == null)
        {
            panel.Close();
            return;
        }
        receiver = player.longUID;
        // Before Refresh, which does nothing while the panel is closed.
        panel.Open();
        Refresh();
    }

    void Refresh()
    {
        // If the seat is empty, the panel keeps its last content.
        if (panel.IsOpen && game.GetUserFromPosition(position) is { } player) panel.ShowFor(player.ShortName(), CheckGiftStatus);
    }

    void CloseIf(bool isOver)
    {
        if (isOver) panel.Close();
    }

    Gift.Status CheckGiftStatus(Gift gift)
    {
        // Between games the next bet must remain. With 1000 chips and a bet of 200, a gift for 900
        // is too dear (1100), but during a game it can be had.
        long bet = game.isGameInProgress ? 0 : game.betAmount;
        // Comes first, so a lack of coins hides the reasons below.
        if (userModel.user.chips < gift.Price + bet) return Gift.Status.NotEnoughCoins;
        bool isOwnSeat = game.IsUserPlayer() && position == game.MyPosition;
        var current = gifts.GetGiftById(game.gifts?.ElementAtOrDefault(position) ?? 0);
        // Only a permanent gift on another player's seat limits the choice.
        if (isOwnSeat || current is not { Permanent: 1 }) return Gift.Status.Available;
        // The buyer's id is compared with that of the player who wears the gift.
        bool isOwnGift = game.giftBuyers?.ElementAtOrDefault(position) == game.GetUserFromPosition(position)?.longUID;
        if (isOwnGift) return Gift.Status.SelfBoughtPermanentGift;
        // A permanent gift for 500 refuses another for 500 and allows one for 501.
        return current.Price >= gift.Price ? Gift.Status.HasPermenantGift : Gift.Status.Available;
    }
}
