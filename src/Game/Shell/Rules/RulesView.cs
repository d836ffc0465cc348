/*
 * A Card at the left chooses the mode, and a RulesBook at the right shows its chapters. Card.Show
 * is where a choice takes effect: it stores the index, updates the name, the dots and the tutorial
 * button, and calls open, through which the view hands the chapters to the book. OnEnable begins
 * with the first mode; the arrows go through Change, which also slides the pictures.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The rules of the two modes, one of which is shown.</summary>
public sealed class RulesView : PagePanel
{
    const float CardWidth = 290, Gap = 24, SlideTime = 0.45f;

    sealed record Mode(string Name, RoomKind Picture, params string[] Chapters);

    /// <summary>
    /// The order matters: the tutorial is offered only for entry 0, and the chapters follow
    /// RulesBook.Titles.
    /// </summary>
    static readonly Mode[] Modes =
    [
        new("Quellin", RoomKind.Classic,
            RulesStrings.QuellinIntro, RulesStrings.QuellinDeal, RulesStrings.QuellinBidding, RulesStrings.QuellinPlay, RulesStrings.QuellinScoring),
        new("Tamble", RoomKind.Tamble,
            RulesStrings.TambleIntro, RulesStrings.TambleDeal, RulesStrings.TambleBidding, RulesStrings.TamblePlay, RulesStrings.TambleScoring)
    ];

    readonly RulesBook book = new();
    readonly Card card;

    public RulesView() : base("How to play", 1240)
    {
        // The lambda reads the event at the time of the click, so handlers can be added after the
        // construction, and without one the click does nothing.
        card = new(Open, () => TutorialClicked?.Invoke());
        Body.Add(card, size => Fit(card, new(CardWidth, size.Y), Place.TopLeft(0, 0)));
        // In a body 1200 wide the book gets 1200 − 290 − 24 = 886.
        Body.Add(book, size => Fit(book, new(size.X - CardWidth - Gap, size.Y), Place.TopRight(0, 0)));
    }

    public event Action? TutorialClicked;

    /// <summary>Whether the tutorial is offered. It exists only for the main mode.</summary>
    public bool HasTutorial { set => card.HasTutorial = value; }

    protected override void OnEnable() => card.ShowFirst();

    void Open(Mode mode) => book.Open(mode.Chapters);

    /// <summary>
    /// Sets the size of the node while its place is being determined, so that both follow the size
    /// of the body.
    /// </summary>
    static Place Fit(Node node, Vector2 size, Place corner)
    {
        node.Size = size;
        return corner.ByEdge;
    }

    /// <summary>Shows the current mode, with buttons to change to the other one.</summary>
    sealed class Card : Node
    {
        readonly Action<Mode> open;
        readonly Label name = new("", Text.Title);
        /// <summary>
        /// Clipping hides the part of a picture that is outside the window during a slide.
        /// </summary>
        readonly Node window = new() { Size = new(270, 430), Clips = true };
        readonly Button tutorial;
        int mode;

        public Card(Action<Mode> open, Action openTutorial)
        {
            this.open = open;
            Add(window, Place.Top(10).ByEdge);
            Add(name, Place.Top(490));
            Add(new Button(Icon.Back, click: () => Change(-1)), Place.TopLeft(48, 492));
            Add(new Button(Icon.Forward, click: () => Change(1)) { Name = "Next" }, Place.TopRight(48, 492));
            tutorial = Add(new Button("Tutorial", Kind.Go, openTutorial, Icon.Play) { Size = new(250, 66) }, Place.Bottom(53));
        }

        /// <summary>
        /// The initial value goes straight to the backing field. The setter would need the tutorial
        /// button, which the constructor makes only later.
        /// </summary>
        public bool HasTutorial { get; set { field = value; ShowTutorial(); } } = true;

        protected override void Draw(SKCanvas canvas)
        {
            Surfaces.Paper(canvas, new(0, 0, Size.X, Size.Y), 28);
            // For two modes the dots are 10 to the left and 10 to the right of the middle; the 0.5
            // centres just two.
            for (int i = 0; i < Modes.Length; i++)
                canvas.DrawCircle(Size.X / 2 + (i - 0.5f) * 20, 534, 5, Brush.Fill(i == mode ? Palette.Amber : Palette.Sand));
        }

        public void ShowFirst()
        {
            // Leaves a single picture, even if the panel was closed in the middle of a slide.
            window.Clear();
            window.Add(Picture(Modes[0]));
            Show(0);
        }

        // The new picture pushes the old one aside.
        void Change(int step)
        {
            // Modes.Length is added because % can give a negative result: back from 0 is (0 − 1 +
            // 2) % 2 = 1.
            int to = (mode + step + Modes.Length) % Modes.Length;
            // The last child is the picture added last; an earlier one may still be on its way
            // out.
            var old = window.Children[^1];
            var next = window.Add(Picture(Modes[to]), Place.Center(step * window.Size.X));
            // With step 1 the new picture moves from 270 to 0, while the old one moves to −270 and
            // is destroyed when it has arrived.
            old.MoveXTo(-step * window.Size.X, SlideTime, Ease.BackOut).Then(old.Destroy);
            next.MoveXTo(0, SlideTime, Ease.BackOut);
            Show(to);
        }

        void Show(int mode)
        {
            this.mode = mode;
            name.Text = Modes[mode].Name;
            ShowTutorial();
            Redraw();
            // The book starts the mode at its first chapter, whichever was open before.
            open(Modes[mode]);
        }

        void ShowTutorial() => tutorial.Active = HasTutorial && mode == 0;

        static Drawing Picture(Mode mode) => new(270, 430, (canvas, area) => RoomCards.Art(canvas, area, mode.Picture));
    }
}
