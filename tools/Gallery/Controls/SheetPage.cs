/*
 * Builds a page of working controls at fixed positions and fills the gaps with plain drawings. The
 * constructor adds it group by group, with each plate before the controls that lie on it, and
 * keeps one button and the mail field. Once the page starts, Play uses these two to show a field
 * with text and a pressed button. The page is also the source of its own player list: RowList asks
 * it for the count, the size and the content of the rows, and FillRow hands each index to a
 * reusable Row.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>The sheet of all controls with real controls, each at the position of its drawing.</summary>
sealed class SheetPage : ControlPage, IRows
{
    /// <summary>
    /// The position in this array has a meaning in Row: 0 can be joined, 1 is the player himself
    /// and 3 can't be invited.
    /// </summary>
    static readonly (Avatar Avatar, string Name, int Level)[] Players =
        [(Avatar.Fox, "Robin", 31), (Avatar.Nora, "Marianne", 24), (Avatar.Kenji, "Kenji", 19), (Avatar.Computer, "Computer", 1)];

    readonly Button first;
    readonly TextField mail;

    public SheetPage() : base("Controls", (canvas, area) => Brush.Shade(canvas, area, 0, Felt.Colors[0].Lit, Felt.Colors[0].Shade))
    {
        // Comes before the other groups, because AddButtons searches the desk for the button that
        // it returns.
        first = AddButtons();
        Icon[] icons = [Icon.Back, Icon.Settings, Icon.Check, Icon.Close, Icon.Info];
        // The index is also used as the Kind, so each icon shows another style. A further icon
        // needs a Kind with that number.
        for (int i = 0; i < icons.Length; i++) Put(28 + i * 62, 358, 52, 52, new Button(icons[i], (Kind)i));
        Put(346, 362, 294, 44, new TabBar(["Friends", "All players"]));
        mail = AddSettings();
        Put(20, 430, 620, 350, new Drawing((canvas, area) => Surfaces.Paper(canvas, area)));
        // The height fits the four rows exactly: 4 * 81 = 324.
        Put(32, 443, 596, 324, new RowList(this, new(596, 324)));
        AddPlates();
        AddColors();
        Desk.Add(new Drawing(DrawTheRest), Place.All());
    }

    /// <summary>
    /// One moment before and one after the press, which Play makes after 1 second.
    /// </summary>
    public override float[] Moments => [0.5f, 1.5f];

    public int RowCount => Players.Length;

    public float RowSize(int index) => 81;

    public Node FillRow(int index, RowList list)
    {
        // The row may have shown another player before, so Show has to set everything that depends
        // on the index.
        var row = list.Reuse<Row>();
        row.Show(index);
        return row;
    }

    protected override void OnStart() => Run(Play());

    IEnumerator<Wait> Play()
    {
        // The focus has to be set first, as the typed text is meant for this field.
        Stage!.Focus = mail;
        Stage.Type("ada@mail");
        yield return Wait.For(1);
        PressOn(first);
    }

    /// <summary>
    /// Gives the node its size, whatever its constructor said, and returns it with its own type, so
    /// that callers can go on with Paper or On.
    /// </summary>
    T Put<T>(float x, float y, float width, float height, T node) where T : Node
    {
        node.Size = new(width, height);
        return Desk.Add(node, Place.TopLeft(x, y).ByEdge);
    }

    /// <summary>States that need the pointer are shown as drawings beside the real buttons.</summary>
    Button AddButtons()
    {
        Put(20, 20, 620, 324, new Drawing((canvas, area) => Surfaces.Glass(canvas, area)));
        foreach (var state in Enum.GetValues<Press>())
        {
            // Each state is a column and each kind a row. State 2 and kind 1 meet at 40 + 2 * 146
            // = 332 and 64 + 54 = 118.
            Put(40 + (int)state * 146, 32, 134, 20, new Drawing((canvas, area) => Text.Center(canvas, state.ToString(), area, Text.Small, Palette.Mist)));
            // The type is given as Node because the two branches create a Button and a Drawing,
            // which have no conversion to each other.
            foreach (var kind in Enum.GetValues<Kind>())
                Put<Node>(40 + (int)state * 146, 64 + (int)kind * 54, 134, 46, state is Press.Normal or Press.Disabled
                    ? new Button(kind.ToString(), kind) { Usable = state == Press.Normal }
                    : new Drawing((canvas, area) => Buttons.Draw(canvas, area, kind.ToString(), kind, state)));
        }
        // At this point only the buttons of this grid have been added here; one added earlier
        // could be found instead.
        return Desk.Find<Button>()!;
    }

    TextField AddSettings()
    {
        var paper = Put(664, 54, 420, 336, new PopupFrame("Settings", 420, 336, close: () => { })).Paper;
        // The pivots put the middle of both the name and the control on the same line, so controls
        // of different heights stay level. Row 3 has its middle at 19 + 3 * 48 = 163.
        void Row(int index, string name, Node control)
        {
            paper.Add(new Label(name, Text.Label), Place.TopLeft(0, 19 + index * 48) with { Pivot = new(0, 0.5f) });
            paper.Add(control, Place.TopRight(0, 19 + index * 48) with { Pivot = new(1, 0.5f) });
        }
        Row(0, "Sound", new Switch(on: true) { Size = new(64, 34) });
        Row(1, "Vibration", new Switch { Size = new(64, 34) });
        Row(2, "Music", new Slider { Size = new(238, 30), Value = 0.6f });
        Row(3, "Points", new RangeSlider { Size = new(238, 30), Low = 0.2f, High = 0.8f });
        paper.Add(new Button("Save") { Size = new(120, 50) }, Place.TopRight(0, 192).ByEdge);
        return paper.Add(new TextField("Mail", 212, 44), Place.TopLeft(0, 194).ByEdge);
    }

    void AddPlates()
    {
        Put(664, 430, 420, 76, new Drawing((canvas, area) => Banners.Draw(canvas, area, Icon.Gift, "Robin sent you\n100 coins")));
        // Lies on the banner above, which spans 664 to 1084 across and 430 to 506 down.
        Put(964, 445, 104, 46, new Button("Collect", Kind.Go));
        // The zeros don't matter, since Put sets the size. The callback is given the state of the
        // press and so can draw the wallet pressed.
        Put(672, 612, 180, 42, new DrawnButton(0, 0, (canvas, area, press) => Wallets.Draw(canvas, area, Token.Chip, "1.5 M", press)));
        Put(880, 612, 180, 42, new DrawnButton(0, 0, (canvas, area, press) => Wallets.Draw(canvas, area, Token.Cash, "340", press)));
        Put(1112, 292, 290, 20, new ProgressBar(color: Palette.Amber) { Share = 0.62f });
        Put(1114, 365, 34, 44, new CheckBox("", on: true));
        Put(1154, 365, 34, 44, new CheckBox(""));
    }

    void AddColors()
    {
        var colors = new ToggleGroup();
        for (int i = 0; i < Felt.Colors.Length; i++)
        {
            // A copy for each turn: the callback draws later, when the shared i has already
            // reached the end of the array.
            var felt = Felt.Colors[i];
            // Color 5 is at 1108 + 75 = 1183 and 430 + 112 = 542. Rows are 112 apart for swatches
            // 84 high, which leaves 28 for the name that Swatch writes below its area. Only the
            // first one starts switched on.
            Put(1108 + i % 4 * 75, 430 + i / 4 * 112, 68, 84,
                new DrawnToggle(0, 0, (canvas, area, on, _) => Swatch(canvas, area, felt, on), colors)).On = i == 0;
        }
    }

    /// <summary>
    /// The drawing covers the whole desk, so these coordinates are those of the desk, as in Put.
    /// </summary>
    static void DrawTheRest(SKCanvas canvas, SKRect desk)
    {
        Seats.Draw(canvas, 1176, 96, new Seat(Avatar.Amara, "Amara", "1.5 M", Palette.Players[0], 3));
        Seats.Draw(canvas, 1328, 96, new Seat(Avatar.Otto, "Otto", "212,900", Palette.Players[1], 1, TimeLeft: 0.2f, Haste: 1, Dealer: true));
        // Drawn before the avatars, so that the glow lies behind the first face.
        Avatars.Glow(canvas, 1140, 240, 26, Palette.Players[0]);
        for (int i = 0; i < 4; i++)
        {
            // Counts on from Bear, so the order of the Avatar values decides which four faces
            // appear.
            Avatars.Draw(canvas, Avatar.Bear + i, 1140 + i * 74, 240, 26);
            Avatars.Ring(canvas, 1140 + i * 74, 240, 26, Palette.Players[i]);
        }
        Badges.Tag(canvas, 1140, 340, "NEW", Palette.Leaf, SKColors.White);
        Badges.Tag(canvas, 1216, 340, "-50%", Palette.Loss, SKColors.White);
        Badges.Tag(canvas, 1308, 340, "BEST VALUE", Palette.Gold, Palette.Cocoa);
        Badges.Count(canvas, 1384, 340, "12");
        Seats.Dealer(canvas, 1216, 387);
        Badges.Fact(canvas, 1246, 387, Icon.Lock, "Private", Palette.Paper);
        Badges.Fact(canvas, 1334, 387, Icon.Fast, "Fast", Palette.Paper);
        Bubbles.Speech(canvas, Brush.Box(682, 530, 150, 54), Side.Left);
        // The bubble reaches from 682 to 832 with its middle at 757. The text is centered further
        // left, at 740, to leave room for the icon at 806.
        Text.Draw(canvas, "BID: 5", 740, 557, Text.Heading, Palette.Ink, Align.Center);
        Icons.Draw(canvas, Icon.Downtown, 806, 557, 26, Choices.Ink(Icon.Downtown));
        Bubbles.Hint(canvas, 968, 596, "Next bonus:\n250 coins");
    }

    static void Swatch(SKCanvas canvas, SKRect area, FeltColor felt, bool chosen)
    {
        Brush.Shadow(canvas, area, 14, 5);
        Felt.Swatch(canvas, area, 14, felt);
        canvas.DrawRoundRect(area, 14, 14, Brush.Line(chosen ? Palette.Gold : Palette.Paper.Fade(0.35f), chosen ? 4 : 1.5f));
        Text.Draw(canvas, felt.Name, area.MidX, area.Bottom + 14, Text.Tag, Palette.Paper, Align.Center);
    }

    sealed class Row : Node
    {
        readonly Button deed = new("Invite", Kind.Secondary) { Size = new(118, 46) };
        int index;

        public Row() => Add(deed, Place.Right(71, -1));

        public void Show(int index)
        {
            this.index = index;
            // The player can't invite himself; Draw puts the "YOU" tag at the right of this row
            // instead.
            deed.Active = index != 1;
            deed.Usable = index != 3;
            (deed.Text, deed.Kind) = index == 0 ? ("Join", Kind.Go) : ("Invite", Kind.Secondary);
            // Draw reads the index, so a reused row would otherwise keep the picture of its former
            // player.
            Redraw();
        }

        protected override void Draw(SKCanvas canvas)
        {
            var (avatar, name, level) = Players[index];
            var area = new SKRect(0, 0, Size.X, Size.Y);
            Rows.Player(canvas, area, index, avatar, name, $"Level: {level}", own: index == 1);
            if (index == 1) Badges.Tag(canvas, area.Right - 60, area.MidY, "YOU", Palette.Cocoa, Palette.Glow);
        }
    }
}
