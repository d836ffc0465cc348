using System.Numerics;

namespace Quellin.Engine;

/// <summary>The position, rotation and scale of a thing in its parent.</summary>
public readonly record struct Spot(Vector3 Position, Vector3 Angles = default, float Scale = 1);
