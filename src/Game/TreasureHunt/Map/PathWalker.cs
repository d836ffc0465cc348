using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The player's piece, which carries his picture along the path.</summary>
public sealed class PathWalker : Node
{
    const float BobDistance = 30, BobTime = 0.9f, StopTime = 0.15f, FramesForBob = 20;
    const float MoveTime = 1.2f, FlightTime = 0.5f, JumpTime = 1, AboveView = 60;

    readonly WalkerFigure figure = new();
    float share;
    Motion? bobbing;

    public PathWalker()
    {
        Size = figure.Size;
        Add(new Drawing(Size.X, Size.Y, (canvas, area) => HuntPieces.WalkerShadow(canvas, new(area.MidX, area.Bottom, 1))));
        Add(figure);
        Active = false;
    }

    public ProfilePicture Picture => figure.Picture;

    /// <summary>It covers the step on which it stands.</summary>
    public void SetPosition(float share)
    {
        this.share = share;
        if (Parent is { } map) StayInPlace(map.Size);
    }

    /// <summary>Updates the place after the map has changed its size.</summary>
    public void StayInPlace(Vector2 map) => Place = this.OnPath(map, share, down: -24, nearer: true).Foot();

    public void StartAnimation()
    {
        bobbing?.Kill();
        if (Awake) bobbing = figure.MoveYTo(BobDistance, BobTime, Ease.SineInOut).Repeat(Loop.BackAndForth).Pace(FramesForBob);
    }

    public Motion StopAnimation()
    {
        bobbing?.Kill();
        return figure.MoveYTo(0, StopTime);
    }

    public Motion MoveToPosition(float to)
    {
        float from = share;
        return new Timeline(this).Append(StopAnimation())
            .Append(new Tween(this, MoveTime, t => SetPosition(float.Lerp(from, to, t)), Ease.SineInOut)).Call(StartAnimation);
    }

    /// <summary>Jumps into a chest or the grand prize, and disappears there.</summary>
    public Motion JumpTo(float to)
    {
        var start = Position;
        float size = Scale.X;
        var end = new Vector3(this.OnPath(Parent!.Size, to).Offset, Position.Z);
        Position = start; // OnPath has changed both
        Scale = new(size);
        var rise = new Vector3(0, 200 * size, 0);
        return new Timeline(this).Append(StopAnimation()).Append(new Tween(this, JumpTime, t =>
        {
            Position = Bezier.GetPoint(start, start + rise, end + rise, end, t);
            Scale = new(size * float.Lerp(1, 0.25f, t));
            Alpha = 1 - t;
        }, Ease.QuadIn)).Call(() => Active = false);
    }

    /// <summary>Drops onto a step from above the window.</summary>
    public Motion ResetAnimation(float to)
    {
        SetPosition(to);
        bobbing?.Kill();
        Alpha = 1;
        Active = true;
        figure.Position = new(0, HeightAbove(), 0);
        return new Timeline(this).Append(figure.MoveYTo(0, FlightTime, Ease.CubicOut)).Call(StartAnimation);
    }

    /// <summary>Leaves the map upwards.</summary>
    public Motion FlyUp() =>
        new Timeline(this).Append(StopAnimation()).Append(figure.MoveYTo(HeightAbove(), FlightTime, Ease.CubicIn))
            .Call(() => Active = false);

    protected override void OnEnable() => StartAnimation();

    // How far the figure has to rise until nothing of it can be seen.
    float HeightAbove() => (Parent!.Size.Y + Position.Y + AboveView) / Scale.X + Size.Y;
}
