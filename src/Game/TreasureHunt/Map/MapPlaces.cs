using System.Numerics;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

static class MapPlaces
{
    const float Nearer = 40;

    /// <summary>
    /// Scales the thing by its distance, puts it in front of everything that is farther away, and returns its place.
    /// </summary>
    /// <param name="share">The position on the path: 0 is the first step, 1 the grand prize.</param>
    /// <param name="right">How far the thing stands beside the path. Like <paramref name="down"/> it shrinks with the distance.</param>
    /// <param name="nearer">True to cover other things at the same position.</param>
    public static Place OnPath(this Node thing, Vector2 map, float share, float right = 0, float down = 0, bool nearer = false)
    {
        var place = HuntMap.At(new(0, 0, map.X, map.Y), share);
        float y = place.Y + down * place.Scale;
        thing.Scale = new(place.Scale);
        thing.Position = thing.Position with { Z = nearer ? -y - Nearer : -y };
        return Place.TopLeft(place.X + right * place.Scale, y);
    }

    /// <summary>Puts the lower edge of the thing at the place, for things that stand upright.</summary>
    public static Place Foot(this Place place) => place with { Pivot = new(0.5f, 0) };
}
