/*
 * Sells up to five packages each of coins and cash on a sheet at the table. The two pages lie side
 * by side in a clipped window, and ShowType places or slides both according to the type field.
 * Show, a resize and the price signal all rebuild the tiles through Fill. Buy adds the current
 * room to the origin, closes the sheet and dispatches the purchase after the closing time.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A sheet that slides down over a table and sells coins and cash while the game goes on.</summary>
public sealed class InGameBuyCoinsView : Panel
{
    const float Height = 222, Above = 30, Pages = 180, Edge = 20, Switching = 1;

    readonly UserModel userModel;
    readonly ProductModel products;
    readonly GameModel gameModel;
    readonly StartPurchaseProductSignal startPurchase;
    readonly SwipeDetectedSignal swipe;
    readonly Node sheet;
    readonly Node window = new() { Clips = true };
    readonly Node coinPanel = new(), cashPanel = new();
    readonly PageButton coinButton, cashButton;
    BuyCoinsPanel.Type type;
    PurchaseEventData origin;

    public InGameBuyCoinsView(UserModel userModel, ProductModel products, GameModel gameModel, StartPurchaseProductSignal startPurchase,
        SwipeDetectedSignal swipe, QueryInventoryResultSignal pricesChanged)
    {
        this.userModel = userModel;
        this.products = products;
        this.gameModel = gameModel;
        this.startPurchase = startPurchase;
        this.swipe = swipe;
        sheet = Add(new Drawing((canvas, area) => Surfaces.Solid(canvas, new(0, -Above, area.Right, area.Bottom), 28)) { Solid = true });
        coinButton = sheet.Add(new PageButton(Token.Chip, "Coins", () => SwitchTo(BuyCoinsPanel.Type.Coin)), Place.TopLeft(20, 34).ByEdge);
        cashButton = sheet.Add(new PageButton(Token.Cash, "Cash", () => SwitchTo(BuyCoinsPanel.Type.Cash)), Place.TopLeft(20, 112).ByEdge);
        sheet.Add(window, Place.TopLeft(Pages, 0).ByEdge);
        window.Add(coinPanel);
        window.Add(cashPanel);
        sheet.Add(new Button(Icon.Up, click: Close) { Name = "Close" }, Place.Bottom(0));
        this.Listen(swipe, OnSwipe);
        this.Listen(pricesChanged, Fill);
    }

    public override Node Body => sheet;

    /// <summary>
    /// TableStore reads this after a verified purchase to decide whether the settings should open
    /// again.
    /// </summary>
    public BuyCoinsPanel.Trigger Trigger { get; private set; }

    public void Show(BuyCoinsPanel.Trigger trigger, BuyCoinsPanel.Type type, PurchaseEventData origin)
    {
        // Asking again for the page in view changes nothing, not even Trigger.
        if (IsOpen && type == this.type) return;
        Trigger = trigger;
        if (IsOpen)
        {
            SwitchTo(type);
            return;
        }
        this.origin = origin;
        // Must come before Open: this sheet listens to the same signal, and OnSwipe ignores it as
        // long as the sheet isn't open.
        swipe.Dispatch(SwipeDirection.Up); // closes other sheets
        Fill();
        this.type = type;
        // With 0 seconds the pages are put in place at once, so the sheet doesn't appear with a
        // page still sliding.
        ShowType(0);
        Open();
    }

    /// <summary>
    /// At share 0 the sheet is 222 + 30 + 20 = 272 away from its place, at 0.5 it is 136 away, and
    /// at 1 it has arrived. The sum includes Above because the background reaches that far past the
    /// sheet's top.
    /// </summary>
    protected override void Appear(float share) => sheet.Position = sheet.Position with { Y = (1 - share) * (Height + Above + Edge) };

    protected override void OnResize()
    {
        sheet.Size = new(Size.X, Height);
        sheet.Place = Place.TopLeft(0, 0).ByEdge;
        window.Size = new(Size.X - Pages - Edge, Height - Edge);
        coinPanel.Size = cashPanel.Size = window.Size;
        // The width of the tiles and the offset of the hidden page both depend on the window's
        // size, so both are renewed after it is set.
        Fill();
        ShowType(0);
    }

    void OnSwipe(SwipeDirection way)
    {
        if (!IsOpen || Arriving) return;
        if (way == SwipeDirection.Up) Close();
        else if (way == SwipeDirection.Left) SwitchTo(BuyCoinsPanel.Type.Cash);
        else if (way == SwipeDirection.Right) SwitchTo(BuyCoinsPanel.Type.Coin);
    }

    void SwitchTo(BuyCoinsPanel.Type type)
    {
        if (this.type == type) return;
        this.type = type;
        ShowType(Switching);
    }

    void ShowType(float seconds)
    {
        coinButton.IsChosen = type == BuyCoinsPanel.Type.Coin;
        cashButton.IsChosen = type == BuyCoinsPanel.Type.Cash;
        // With a window 500 wide the step is 520. For coins the pages stand at 0 and 520, for cash
        // at -520 and 0.
        float width = window.Size.X + Edge, left = type == BuyCoinsPanel.Type.Coin ? 0 : -width;
        Move(coinPanel, left, seconds);
        Move(cashPanel, left + width, seconds);
    }

    static void Move(Node page, float left, float seconds)
    {
        // A page that isn't awake gets its final position directly instead of an animation.
        if (seconds > 0 && page.Awake) page.MoveXTo(left, seconds, Ease.SineOut);
        else page.Position = new(left, 0, 0);
    }

    void Fill()
    {
        Fill(coinPanel, products.SortedCoinProducts);
        Fill(cashPanel, products.SortedCashProducts);
    }

    void Fill(Node page, IReadOnlyList<ProxyProduct> packages)
    {
        const int most = 5;
        const float gap = 12;
        // Removes the old tiles, since this runs again at each opening, resize and change of
        // prices.
        page.Clear();
        // Five tiles have four gaps between them: a window 548 wide gives (548 - 48) / 5 = 100 per
        // tile, and the second one starts at 112.
        float width = (window.Size.X - (most - 1) * gap) / most;
        // Before the sheet has been laid out there may be no room for tiles. OnResize fills the
        // pages again once there is.
        if (width <= 0) return;
        // The lists start with the smallest package, so the index serves as the picture's level,
        // and packages beyond the fifth smallest aren't offered here.
        for (int i = 0; i < Math.Min(packages.Count, most); i++)
            page.Add(new BuyCoinsTile(packages[i], i, width, Buy), Place.TopLeft(i * (width + gap), 16).ByEdge);
    }

    // The store's window opens after the sheet has closed.
    void Buy(string productId)
    {
        var currentOrigin = origin with { RoomId = gameModel.RoomId, RoomType = gameModel.GetRoomType() };
        // Built before the delay, so the purchase names the room in which the player clicked even
        // if that changes while the sheet closes.
        var payload = new DeveloperPayload(userModel.user, productId, currentOrigin);
        Close();
        After(Duration, () => startPurchase.Dispatch(payload));
    }

    sealed class PageButton : Control
    {
        readonly Token token;
        readonly Action click;

        public PageButton(Token token, string name, Action click)
        {
            this.token = token;
            this.click = click;
            Name = name;
            Size = new(140, 62);
        }

        public bool IsChosen { get; set { if (Set(ref field, value)) Redraw(); } }

        protected override void Click() => click();

        protected override void Draw(SKCanvas canvas)
        {
            var ink = Buttons.Key(canvas, Area, 16, IsChosen ? Kind.Primary : Kind.Secondary, State);
            var face = Buttons.Face(Area, State);
            Amounts.Draw(canvas, token, Name, face.MidX, face.MidY, new TextStyle(22, Weight.Black), ink);
            DrawFocus(canvas, Area, 16);
        }
    }
}
