using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The player's figure at the beginning of the path, and the board that says what a run costs.</summary>
public sealed class PlayerStartAnimation : Node
{
    const float Foot = 84, BobDistance = 50, BobTime = 0.9f, ExitTime = 0.5f, ReturnTime = 0.369f, ReturnHeight = 200, FramesForBob = 20;

    readonly WalkerFigure figure = new() { Scale = new(1.08f) };
    readonly Node board = new() { Size = new(226, 112) };
    readonly Node offer = new();
    readonly Label over = new("The event\nis over", Text.Heading, Palette.Paper, align: Align.Center) { Active = false };
    readonly Button start;
    Motion? motion;

    public PlayerStartAnimation()
    {
        Size = new(100);
        Add(figure, Place.Bottom(Foot) with { Pivot = new(0.5f, 0) });
        board.Add(new Drawing((canvas, area) => HuntPieces.Board(canvas, area, hangs: false)), Place.All());
        board.Add(over);
        board.Add(offer, Place.All());
        offer.Add(new Label("Start the hunt", Text.Heading, Palette.Paper), Place.Top(26));
        start = offer.Add(new Button(Token.Chip, "", Kind.Go, () => StartClicked?.Invoke()) { Name = "Start", Size = new(190, 54) },
            Place.Bottom(39));
        Add(board, Place.Center(189, 78));
    }

    public event Action? StartClicked;

    public ProfilePicture Picture => figure.Picture;

    /// <summary>The button works only once until the server has answered.</summary>
    public bool CanStart { set => start.Usable = value; }

    /// <summary>No run can begin any more, so the board doesn't offer one.</summary>
    public bool IsEventOver
    {
        set
        {
            offer.Active = !value;
            over.Active = value;
        }
    }

    public void SetFee(long fee) => start.Text = TextUtil.GetFormattedChipString(fee);

    public void StartIdleAnimation()
    {
        motion?.Kill();
        figure.Scale = new(1.08f);
        figure.Alpha = board.Alpha = 1;
        if (Awake) motion = figure.MoveYTo(Foot + BobDistance, BobTime, Ease.SineInOut).Repeat(Loop.BackAndForth).Pace(FramesForBob);
    }

    /// <summary>The run begins: the figure makes room for the walker.</summary>
    public Motion StartEventAnimation()
    {
        motion?.Kill();
        return motion = new Timeline(this)
            .Append(figure.ScaleTo(0, ExitTime)).Join(figure.FadeTo(0, ExitTime)).Join(board.FadeTo(0, ExitTime))
            .Call(() => Active = false);
    }

    /// <summary>The run is over: the figure comes back from above.</summary>
    public Motion ResetAnimation()
    {
        Active = true;
        motion?.Kill();
        figure.Scale = new(1.08f);
        figure.Alpha = board.Alpha = 0;
        figure.Position = new(0, Foot + ReturnHeight, 0);
        return motion = new Timeline(this)
            .Append(figure.MoveYTo(Foot, ReturnTime)).Join(figure.FadeTo(1, ReturnTime)).Join(board.FadeTo(1, ReturnTime))
            .Call(() =>
            {
                motion = null; // what follows this motion still has to come
                StartIdleAnimation();
            });
    }

    protected override void OnEnable() => StartIdleAnimation();
}
