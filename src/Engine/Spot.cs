using System.Numerics;

namespace Quellin.Engine;

/// <summary>Where a thing is in its parent, how it is turned and how large: all that a card needs to know about its place.</summary>
public readonly record struct Spot(Vector3 Position, Vector3 Angles = default, float Scale = 1);
