/*
 * Lets the player pick a classic room with a slider and then play in it or buy coins. Limit sets
 * the slider's range to the indexes of the room list; each change of the slider reports the new
 * index through the choose action, and the owner answers with Show for that room or ShowNothing if
 * there is none. Both methods set the texts and the state of the one main button, whose click
 * raises PlayClicked or BuyCoinsClicked.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One classic room: its bet, its prize, and whether the player can pay.</summary>
sealed class StakeCard : Node
{
    const float Side = 36;

    readonly Label points = new("", Text.Small, Palette.Clay);
    readonly Label bet = new("", Text.Display with { Size = 40 }) { Signs = [Signs.Of(Token.Chip)] };
    readonly Label balance = new("", Text.Body, Palette.Clay) { Signs = [Signs.Of(Token.Chip)] };
    readonly Label closed = new("", Text.Message, Palette.Clay);
    readonly Label least = new("", Text.Small, Palette.Clay), most = new("", Text.Small, Palette.Clay);
    readonly Slider slider;
    readonly Button less, more, play;
    /// <summary>
    /// Empty for a forbidden room and before the first Show; Draw then leaves out the prize plate.
    /// </summary>
    string prize = "";
    int height = 1;
    /// <summary>
    /// Set together with the button's look in ShowAction and read by Act at the click, so that
    /// label and action agree.
    /// </summary>
    bool needsCoins;

    public StakeCard(Action<int> choose, Action close)
    {
        slider = new(0, 0, step: 1, changed: value => { CheckSliderButtons(); choose((int)value); }) { Size = new(368, 36) };
        less = new(Icon.Minus, click: () => slider.Value--);
        more = new(Icon.Plus, click: () => slider.Value++);
        play = new("Play now", Kind.Go, Act, Icon.Play) { Size = new(500, 76) };
        Solid = true;
        Add(new Label("Classic", Text.Title), Place.Top(338));
        Add(points, Place.Top(12, 370));
        Add(closed, Place.Top(372));
        Add(new Label("Bet", Text.Small, Palette.Clay), Place.Top(414));
        Add(bet, Place.Top(448));
        Add(less, Place.TopLeft(Side + 26, 512));
        Add(slider, Place.Top(512));
        Add(more, Place.TopRight(Side + 26, 512));
        Add(least, Place.TopLeft(120, 532).ByEdge);
        Add(most, Place.TopRight(120, 532).ByEdge);
        Add(play, Place.Top(626));
        Add(balance, Place.Bottom(50));
        Add(new Button(Icon.Close, click: close) { Sound = "Close-Back" }, Place.TopRight(14, 14));
    }

    public event Action? PlayClicked, BuyCoinsClicked;

    /// <summary>
    /// The index of the chosen room in the list given to Limit, not its bet or id.
    /// </summary>
    public int Value { get => (int)slider.Value; set => slider.Value = value; }

    public void Limit(List<Room> rooms)
    {
        // An empty list would give a maximum of -1, so the range is kept at 0 to 0.
        slider.Limit(0, Math.Max(0, rooms.Count - 1));
        (least.Text, most.Text) = rooms.Count > 1 ? (Chips(rooms[0].betAmount), Chips(rooms[^1].betAmount)) : ("", "");
        CheckSliderButtons();
    }

    public void Show(Room room, long chips, bool isForbidden)
    {
        // A balance equal to the bet is enough.
        bool isShort = chips < room.betAmount;
        closed.Active = isForbidden;
        closed.Text = "You can't play in this room.";
        points.Active = !isForbidden;
        points.Text = $"Points: {room.minEndLimit}/{room.maxEndLimit}";
        (points.Color, bet.Color) = isShort ? (Palette.Asleep, Palette.Asleep) : (Palette.Clay, Palette.Ink);
        bet.Show("<sprite=0> {0}", Chips(room.betAmount));
        // Stays usable when the player is short of chips, because the button then leads to buying
        // coins.
        play.Usable = !isForbidden;
        ShowAction(needsCoins: isShort && !isForbidden);
        // In a forbidden room a low balance isn't marked, since more chips wouldn't open it.
        ShowBalance(chips, enough: !isShort || isForbidden);
        prize = isForbidden ? "" : Chips(room.prizeAmount);
        // Higher rooms get taller chip stacks. This reads the slider, not the room, so the slider
        // must already stand at the room shown: index 0 gives 2, index 5 gives 7.
        height = 2 + Value;
        Redraw();
    }

    /// <summary>
    /// The "No rooms" text takes the place of the points. With no bet to compare, the balance is
    /// shown as sufficient.
    /// </summary>
    public void ShowNothing(long chips)
    {
        points.Active = false;
        closed.Active = true;
        play.Usable = false;
        ShowAction(needsCoins: false);
        closed.Text = "No rooms";
        ShowBalance(chips, enough: true);
    }

    void ShowAction(bool needsCoins)
    {
        this.needsCoins = needsCoins;
        play.Text = needsCoins ? "Buy coins" : "Play now";
        play.Kind = needsCoins ? Kind.Primary : Kind.Go;
        play.Icon = needsCoins ? Icon.Shop : Icon.Play;
    }

    void Act()
    {
        if (needsCoins) BuyCoinsClicked?.Invoke();
        else PlayClicked?.Invoke();
    }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Paper(canvas, new(0, 0, Size.X, Size.Y), 28);
        var felt = new SKRect(10, 10, Size.X - 10, 302);
        Felt.Swatch(canvas, felt, 20, Felt.Colors[0]);
        // Runs for -1 and 1, which mirrors the two stacks about the middle of the felt.
        for (int side = -1; side <= 1; side += 2)
        {
            Tokens.Stack(canvas, felt.MidX + side * 232, felt.Bottom - 52, 66, height);
            // The inner stacks are two lower, but at least 1: height 7 gives 5, height 2 gives 1.
            Tokens.Stack(canvas, felt.MidX + side * 174, felt.Bottom - 36, 66, Math.Max(1, height - 2));
        }
        Tokens.Draw(canvas, Token.Trophy, felt.MidX, felt.Top + 92, 148);
        // The points text is centred, so half its width leads to its left edge: a width of 100
        // puts the flag 54 left of the middle.
        if (points.Active) Icons.Draw(canvas, Icon.Flag, felt.MidX - points.Size.X / 2 - 4, 370, 18, points.Color);
        if (prize == "") return;
        var plate = new SKRect(felt.MidX - 126, felt.Top + 182, felt.MidX + 126, felt.Top + 272);
        canvas.DrawRoundRect(plate, 18, 18, Brush.Fill(Palette.Night.Fade(0.5f)));
        Text.Draw(canvas, "Prize", plate.MidX, plate.Top + 22, Text.Label, Palette.Glow, Align.Center);
        Amounts.Draw(canvas, Token.Chip, prize, plate.MidX, plate.Top + 58, Text.Display with { Size = 38 }, Palette.Paper);
    }

    void ShowBalance(long chips, bool enough)
    {
        balance.Style = enough ? Text.Body : Text.Heading;
        balance.Color = enough ? Palette.Clay : Palette.Loss;
        // The color tag gives the amount its own color, so only the words around it turn to the
        // warning color.
        balance.Show(enough ? "Your Balance: <sprite=0> {0}" : "Your Balance: <sprite=0> <color=#13233a>{0}</color>", Chips(chips));
    }

    void CheckSliderButtons()
    {
        // Each button rests at its end of the range. With one room or none, both do.
        less.Usable = slider.Value > slider.Min;
        more.Usable = slider.Value < slider.Max;
    }

    static string Chips(long amount) => TextUtil.GetFormattedChipString(amount, showMillions: false);
}
