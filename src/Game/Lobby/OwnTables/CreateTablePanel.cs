using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The panel on which a player creates a private table.</summary>
public sealed class CreateTablePanel : FramedPanel
{
    const float ControlWidth = 250;

    readonly BetField bet;
    readonly Stepper max, min, variant;
    readonly TabBar privacy, chat, speed;
    readonly Label minTitle = new("Min Final Points:", Text.Label), variantTitle = new("Game Type:", Text.Label);
    CreateTableSettings settings = new();
    bool isShowing; // true while the controls are set by code, so that their events are ignored

    public CreateTablePanel() : base("Create table", 640, 616)
    {
        bet = Body.Add(new BetField(Body.Size.X), Place.Top(0).ByEdge);
        bet.Changed += () => settings.BetAmount = (int)bet.Bet;
        max = AddRow(152, new("Max Final Points:", Text.Label), new Stepper(0, 0, value => Change(() => settings.DefaultMaxGameValue = value)));
        min = AddRow(214, minTitle, new Stepper(0, 0, value => Change(() => settings.DefaultMinGameValue = value)));
        variant = AddRow(214, variantTitle, new Stepper(0, 1, value => Change(() => VariantChanged?.Invoke(value == 1)))
        {
            Words = value => value == 1 ? "Solo" : "Classic"
        });
        privacy = AddRow(276, new("Who can join", Text.Label),
            new TabBar(["Private", "Everyone"], tab => Change(() => settings.IsPrivate = 1 - tab)));
        chat = AddRow(338, new("Table chat", Text.Label), new TabBar(["On", "Muted"], tab => Change(() => settings.IsMute = tab)));
        speed = AddRow(400, new("Speed", Text.Label), new TabBar(["Fast", "Normal"], tab => Change(() => settings.IsFastPlay = 1 - tab)));
        Body.Add(new Button("Create table", Kind.Go, () => CreateClicked?.Invoke()) { Size = new(Body.Size.X, 66) }, Place.Bottom(0).ByEdge);
    }

    /// <summary>Raised when the panel has opened, and when it has closed.</summary>
    public event Action? Opened, Closed;

    /// <summary>Raised with true for solo games, in rooms that offer both.</summary>
    public event Action<bool>? VariantChanged;

    public event Action? CreateClicked;

    /// <summary>The position of the bet slider, from 0 to 1.</summary>
    public float BetPosition => bet.SliderPosition;

    /// <param name="settings">The player's changes are stored here.</param>
    /// <param name="hasVariants">True if the room has games with and without partners, and no lower limit of points.</param>
    public void Show(CreateTableSettings settings, bool hasVariants)
    {
        isShowing = true;
        this.settings = settings;
        min.Active = minTitle.Active = !hasVariants;
        variant.Active = variantTitle.Active = hasVariants;
        Offer(max, settings.MaxGameEndLimit, settings.DefaultMaxGameValue);
        Offer(min, settings.MinGameEndLimit, settings.DefaultMinGameValue);
        variant.Value = settings.IsSolo;
        privacy.Selected = 1 - settings.IsPrivate;
        chat.Selected = settings.IsMute;
        speed.Selected = 1 - settings.IsFastPlay;
        isShowing = false;
    }

    public void ShowBets(BetRange range, float sliderPosition) => bet.Show(range, sliderPosition);

    public void LimitBets(BetRange range) => bet.Limit(range);

    protected override void OnEnable() => Opened?.Invoke();
    protected override void OnDisable() => Closed?.Invoke();

    void Change(Action change)
    {
        if (!isShowing) change();
    }

    static void Offer(Stepper stepper, int[]? range, int? value)
    {
        int shown = value ?? range?[0] ?? 0;
        stepper.Limit(range?[0] ?? shown, range?[1] ?? shown);
        stepper.Value = shown;
    }

    T AddRow<T>(float y, Label title, T control) where T : Node
    {
        Body.Add(title, Place.TopLeft(0, y) with { Pivot = new(0, 0.5f) });
        control.Size = new(ControlWidth, 48);
        return Body.Add(control, Place.TopRight(ControlWidth / 2, y));
    }
}
