using System.Numerics;
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The winning bid, on a tag that slides out from behind the player's plate.</summary>
public sealed class BidIndicator : BidTag
{
    const float CoveredWidth = 10; // the part of the tag that stays covered when it is out

    Vector2 inside, outside;

    public BidIndicator()
    {
        Active = false;
        Name = nameof(BidIndicator);
    }

    public bool IsOpen { get; private set; }

    public void Open(int amount, RankRule rankRule, ProfilePosition seat)
    {
        Write(amount, rankRule);
        (inside, outside) = WayAt(seat);
        if (!Active) Place = Place.Center(inside.X, inside.Y);
        Move(open: true);
    }

    public void Close()
    {
        if (IsOpen) Move(open: false).Then(() => Active = false);
    }

    /// <summary>Hides the tag without an animation.</summary>
    public void Reset()
    {
        KillMotions();
        IsOpen = Active = false;
    }

    Motion Move(bool open)
    {
        KillMotions();
        IsOpen = open;
        Active |= open;
        return MoveTo(open ? outside : inside, 0.4f);
    }

    // The player's own plate is beside his picture, so the tag slides upwards; the others slide towards the middle of the table.
    (Vector2 Inside, Vector2 Outside) WayAt(ProfilePosition seat)
    {
        if (seat == ProfilePosition.BOTTOM) return (new(97, 0), new(97, 25 + Size.Y / 2 - CoveredWidth / 2));
        float side = seat == ProfilePosition.RIGHT ? -1 : 1;
        return (new(0, -56), new(side * (66 + Size.X / 2 - CoveredWidth), -56));
    }
}
