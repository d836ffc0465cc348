/*
 * Lays out the lobby's bottom bar: two rows at the edges for other code to fill, a player count,
 * and a button that runs the action passed to the constructor. While enabled, it makes that button
 * pulse after each pause.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The lobby's footer, with the "play now" button in its middle.</summary>
sealed class Footer : Node
{
    public const float Height = 102;

    const float PauseSeconds = 7, PulseSeconds = 0.75f;
    const int PulseCount = 2;

    readonly Button play;
    readonly Label players = new("", Text.Small, Palette.Mist);

    public Footer(Action play)
    {
        Size = new(1422, Height);
        Add(Left, Place.All());
        Add(Right, Place.All());
        Add(players, Place.Bottom(23));
        this.play = Add(new Button("Play now", Kind.Go, play, Icon.Play) { Size = new(340, 86) }, Place.Top(17));
    }

    public SlotRow Left { get; } = new(edge: 36, gap: 24, middle: 50);
    public SlotRow Right { get; } = new(edge: 36, gap: 24, middle: 50, fromRight: true);
    public string Players { set => players.Text = value; }

    protected override void OnEnable() => Run(Breathe());

    protected override void OnResize()
    {
        // The constructor sets Size before it creates the button, so play can still be null. A
        // width of 1000 gives 270; from about 1260 the cap of 340 holds.
        if (play != null) play.Size = new(Math.Min(340, Size.X * 0.27f), 86);
    }

    // The button pulses after a while, for players who don't know where to start.
    IEnumerator<Wait> Breathe()
    {
        while (true)
        {
            yield return Wait.For(PauseSeconds);
            // Growing and shrinking are separate runs, so 2 pulses take 4 runs and end at the
            // normal scale.
            yield return Wait.For(play.ScaleTo(1.03f, PulseSeconds, Ease.SineInOut).Repeat(Loop.BackAndForth, 2 * PulseCount).Pace(30));
        }
    }
}
