/*
 * Builds the scene of the treasure hunt map and passes on what the player presses in it. The
 * constructor stores the model and services, adds land, lights and map, then the header, and after
 * them the overlays that can lie over it all. Steps, chests, walker, start and the grand prize sit
 * in the map node, so they form one layer. At the end the children's events are tied to handlers
 * or raised again as events of the view. The two popups are built anew from the model whenever
 * they are asked for.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The map of the treasure hunt. What happens on it is in the other file of this class.</summary>
public sealed partial class TreasureHuntView : Node
{
    /// <summary>
    /// Height of the strip into which DrawLand fits the landscape, however high the view is.
    /// </summary>
    const float WindowHeight = 800;

    readonly TreasureHuntModel model;
    readonly UserModel userModel;
    readonly ProfilePictureHelper pictures;
    readonly PopupManager popups;
    readonly ITableColorService colors;

    readonly Node map = new();
    readonly NodeSpawner steps;
    readonly ChestSpawner chests;
    readonly PathWalker walker = new();
    readonly PlayerStartAnimation start = new();
    readonly GrandPrizeController grandPrize;
    readonly DrawnButton prizePlate;
    readonly PlayerLifeController lives = new();
    readonly Timer countdown = new(19) { Color = Palette.Glow };
    readonly UserInfoController wallet = new();
    readonly RefillPopup refill = new();
    readonly SearchingOpponentsOverlay search = new();
    readonly MiniChestPrizeController chestPrize = new();
    readonly GrandPrizeRewardController grandPrizeReward;

    public TreasureHuntView(TreasureHuntModel model, UserModel userModel, ProfilePictureHelper pictures, PopupManager popups,
        ITableColorService colors)
    {
        this.model = model;
        this.userModel = userModel;
        this.pictures = pictures;
        this.popups = popups;
        this.colors = colors;
        // These depend on the map node or on constructor arguments. A field initializer can't read
        // other instance fields, so they are made here and not above.
        steps = new(map);
        chests = new(map, model);
        Add(new Drawing(DrawLand), Place.Ground);
        Add(new MapLights(), Place.All());
        Add(map, Place.All());
        // The chest on the hill and the plate over it lead to the same popup.
        grandPrize = new(ShowPrizes);
        prizePlate = new(216, 48, DrawPrizePlate, ShowPrizes) { Name = "Prizes" };
        map.Add(grandPrize, size => OnHill(size, -16).Foot());
        map.Add(prizePlate, size => OnHill(size, 194));
        map.Add(start, size => start.OnPath(size, 0, nearer: true));
        map.Add(walker);
        AddHeader();
        Add(refill);
        grandPrizeReward = Add(new GrandPrizeRewardController(colors) { Active = false });
        Add(chestPrize);
        Add(search, Place.All());
        Add(new ShopController());
        steps.NodeClicked += Play;
        chests.TimeExpired += OnChestTimeExpired;
        // These lambdas look up the view's event only when the child raises its own. Handlers that
        // subscribe after construction are therefore called too, and with no subscriber nothing
        // happens.
        start.StartClicked += () => StartClicked?.Invoke();
        search.OnSearchCancel += CancelSearch;
        wallet.BuyCoinsClicked += () => BuyClicked?.Invoke(ShopController.Panel.Coin);
        wallet.BuyCashClicked += () => BuyClicked?.Invoke(ShopController.Panel.Cash);
        refill.Bought += package => BuyLivesClicked?.Invoke(package);
        refill.Declined += () => RunDeclined?.Invoke();
        chestPrize.OnCollect += OnChestCollected;
        grandPrizeReward.Collected += OnGrandPrizeCollected;
    }

    public event Action? StartClicked, LeaveClicked, SearchCancelled, ChestEnded, EventEnded, RunDeclined;
    public event Action<int>? StepClicked, BuyLivesClicked;
    /// <summary>
    /// Carries the panel that belongs to the pressed wallet: Coin for the chips, Cash for the cash.
    /// </summary>
    public event Action<ShopController.Panel>? BuyClicked;

    /// <summary>The player is asked something or shown a prize, so Escape doesn't lead away.</summary>
    public bool IsBusy => search.IsOpen || HasUncollectedPrize || chestPrize.Active || grandPrizeReward.Active;

    /// <summary>The player has won something that the map hasn't shown him yet.</summary>
    public bool HasUncollectedPrize => wallet.HasUncollectedPrize;

    /// <summary>
    /// The walker was added without a Place, unlike the start, so it has to be told when the size
    /// changes.
    /// </summary>
    protected override void OnResize() => walker.StayInPlace(Size);

    /// <summary>
    /// Runs once, from the constructor, before the overlays are added. The corner buttons are
    /// placed from their own corners, and only the board moves down and aside in a narrow view.
    /// </summary>
    void AddHeader()
    {
        Add(new Button(Icon.Leave, click: () => LeaveClicked?.Invoke()) { Hint = "Leave the event", Name = "Leave" },
            Place.TopLeft(Pages.Corner, Pages.Corner));
        var board = new Node { Size = new(300, 92) };
        board.Add(new Drawing((canvas, area) => HuntPieces.Board(canvas, area, hangs: true)), Place.All());
        board.Add(new Label("Treasure Hunt", Text.Title, Palette.Paper), Place.Top(30));
        board.Add(countdown, Place.Top(66));
        Add(board, size => size.X < Stage.Narrow ? Place.Top(-147, 142) : Place.Top(60)); // else it would cover the grand prize
        Add(wallet, Place.TopLeft(86, Pages.Corner - 21).ByEdge); // before the ropes of the board
        Add(lives, Place.TopRight(161, Pages.Corner));
        Add(new Button(Icon.Info, click: ShowRules) { Hint = "Rules", Name = "Rules" }, Place.TopRight(Pages.Corner, Pages.Corner));
    }

    /// <summary>
    /// Finds a spot by the point that HuntMap gives for 1, where a larger value of up lies higher.
    /// The prize with -16 ends 10 below that point, the plate with 194 ends 200 above it.
    /// </summary>
    static Place OnHill(System.Numerics.Vector2 size, float up)
    {
        var place = HuntMap.At(new(0, 0, size.X, size.Y), 1);
        return Place.TopLeft(place.X + 24, place.Y - 6 - up);
    }

    // A window that is higher than the view has more sky and more grass.
    static void DrawLand(SKCanvas canvas, SKRect area)
    {
        // The strip is centred on the area. In an area from 0 to 1000 it runs from 100 to 900, and
        // the shade fills the rest; in one from 0 to 700 it runs from -50 to 750, and no shade is
        // needed.
        var view = new SKRect(area.Left, area.MidY - WindowHeight / 2, area.Right, area.MidY + WindowHeight / 2);
        if (area.Height > view.Height) Brush.Shade(canvas, area, 0, Palette.Plum.Darker(0.5f), new(0xFF14292E));
        HuntMap.Draw(canvas, view);
    }

    void DrawPrizePlate(SKCanvas canvas, SKRect plate, Press press)
    {
        Surfaces.Glass(canvas, plate, 25);
        // Read from the model at each drawing, so the plate needs no copy of the amount.
        string amount = TextUtil.GetFormattedChipString(model.BigReward.CoinReward, showMillions: false);
        Amounts.Draw(canvas, Token.Chip, amount, plate.MidX - 12, plate.MidY, Text.Heading,
            press == Press.Normal ? Palette.Glow : Palette.Paper);
        Icons.Draw(canvas, Icon.Forward, plate.Right - 22, plate.MidY, 20, Palette.Mist);
    }

    void ShowPrizes() => new GrandPrizePanel(model, colors) { GoesWith = this }.Show(popups);

    void ShowRules()
    {
        // Without rules the button does nothing, rather than open an empty panel.
        if (model.Rules.Count > 0) new InfoPanel(model) { GoesWith = this }.Show(popups);
    }
}
