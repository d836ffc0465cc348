using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Circles around its place, counterclockwise. Add there what should be seen.</summary>
public sealed class OrbitBehaviour : Node
{
    double elapsed;

    public float Radius { get; set; }

    /// <summary>Seconds for a full turn. With 0 it stands still.</summary>
    public float Frequency { get; set; }

    protected override void OnEnable() => Run(Turn());

    IEnumerator<Wait> Turn()
    {
        while (true)
        {
            yield return Wait.Frame;
            elapsed += Stage!.FrameTime;
            if (Frequency <= 0 || Radius <= 0) continue;
            var (sin, cos) = Math.SinCos(elapsed / Frequency * 2 * Math.PI);
            Position = new((float)cos * Radius, (float)sin * Radius, 0);
        }
    }
}
