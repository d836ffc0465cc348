using System.Numerics;

namespace Quellin.Framework;

/// <summary>How the control points on both sides of a joint depend on each other: not at all, in line, or in line and at the same distance.</summary>
public enum BezierControlPointMode { Free, Aligned, Mirrored }

/// <summary>
/// Several curves of four points each, joined at their ends. The points are positions of nodes, so that cards can be placed along the curve.
/// </summary>
public sealed class BezierSpline
{
    readonly List<Vector3> points;
    readonly List<BezierControlPointMode> modes;

    /// <param name="points">Four points, and three for each further curve.</param>
    public BezierSpline(params Vector3[] points)
    {
        if (points.Length < 4 || points.Length % 3 != 1) throw new ArgumentException($"{points.Length} points make no chain of curves.");
        this.points = [.. points];
        modes = [.. new BezierControlPointMode[CurveCount + 1]];
    }

    public int ControlPointCount => points.Count;
    public int CurveCount => (points.Count - 1) / 3;

    public Vector3 GetControlPoint(int index) => points[index];

    public void SetControlPoint(int index, Vector3 point)
    {
        points[index] = point;
        EnforceMode(index);
    }

    /// <summary>The mode of the joint that is nearest to this point.</summary>
    public BezierControlPointMode GetControlPointMode(int index) => modes[(index + 1) / 3];

    public void SetControlPointMode(int index, BezierControlPointMode mode)
    {
        modes[(index + 1) / 3] = mode;
        EnforceMode(index);
    }

    /// <summary>Adds a curve that continues straight to the right.</summary>
    public void AddCurve()
    {
        var last = points[^1];
        for (int i = 1; i <= 3; i++) points.Add(last + i * Vector3.UnitX);
        modes.Add(modes[^1]);
        EnforceMode(points.Count - 4);
    }

    /// <summary>Removes the last curve, unless it is the only one.</summary>
    public void RemoveCurve()
    {
        if (CurveCount == 1) return;
        points.RemoveRange(points.Count - 3, 3);
        modes.RemoveAt(modes.Count - 1);
    }

    /// <param name="t">From 0 at the beginning to 1 at the end. Each curve takes the same share, whatever its length.</param>
    public Vector3 GetPoint(float t)
    {
        var (first, share) = Find(t);
        return Bezier.GetPoint(points[first], points[first + 1], points[first + 2], points[first + 3], share);
    }

    public Vector3 GetVelocity(float t)
    {
        var (first, share) = Find(t);
        return Bezier.GetFirstDerivative(points[first], points[first + 1], points[first + 2], points[first + 3], share);
    }

    public Vector3 GetDirection(float t) => Vector3.Normalize(GetVelocity(t));

    (int First, float Share) Find(float t)
    {
        if (t >= 1) return (points.Count - 4, 1);
        float place = Math.Max(0, t) * CurveCount;
        return ((int)place * 3, place - (int)place);
    }

    // Moves the point on the other side of the joint. The ends of the spline have no such point.
    void EnforceMode(int index)
    {
        int joint = (index + 1) / 3;
        if (joint == 0 || joint == modes.Count - 1 || modes[joint] == BezierControlPointMode.Free) return;
        int middle = 3 * joint, side = index <= middle ? -1 : 1;
        var tangent = points[middle] - points[middle + side];
        if (modes[joint] == BezierControlPointMode.Aligned)
            tangent = Vector3.Normalize(tangent) * Vector3.Distance(points[middle], points[middle - side]);
        points[middle - side] = points[middle] + tangent;
    }
}
