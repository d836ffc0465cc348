/*
 * Checks a spline of joined cubic curves: following it, keeping its joints smooth, and adding and
 * removing curves. The tests start from Line, whose control points lie one apart on the x axis, so
 * expected places can be worked out by hand.
 */
using System.Numerics;
using static Quellin.Framework.BezierControlPointMode;

namespace Quellin.Framework.Tests;

public class BezierTests
{
    /// <summary>
    /// Neighbouring curves share an end point, so n curves need 3n + 1 points: three curves have
    /// ten, from x = 0 to x = 9.
    /// </summary>
    static BezierSpline Line(int curves) => new([.. Enumerable.Range(0, 3 * curves + 1).Select(x => new Vector3(x, 0, 0))]);

    [Theory]
    [InlineData(0, 0), InlineData(0.5, 4.5), InlineData(1, 9), InlineData(1.7, 9), InlineData(-1, 0)]
    public void A_spline_is_followed_from_its_first_point_to_its_last(float t, float x)
    {
        var spline = Line(3);
        // At 0.5 the point is halfway along the second of three curves, between 3 and 6, thus 4.5.
        // Values below 0 or above 1 stay at the ends.
        Assert.Equal(x, spline.GetPoint(t).X, 4);
        Assert.Equal(1, spline.GetDirection(t).X, 4);
    }

    [Theory]
    [InlineData(Mirrored, 4, 2, 2, -2), InlineData(Mirrored, 2, 4, 4, -2), InlineData(Aligned, 4, 2, 2.2929, -0.7071), InlineData(Free, 4, 2, 2, 0)]
    public void Moving_a_control_point_adjusts_the_one_opposite(BezierControlPointMode mode, int moved, int other, float x, float y)
    {
        var spline = Line(2);
        spline.SetControlPointMode(3, mode);
        // Point 3 is the joint, at (3, 0). Mirrored: 4 moves to (4, 2), so 2 goes to (2, -2).
        // Aligned: 4 moves to (4, 1), and 2 takes the opposite direction but keeps its distance of
        // 1, giving 3 - 0.7071 = 2.2929. Free leaves it alone.
        spline.SetControlPoint(moved, mode == Aligned ? new(4, 1, 0) : new(moved, 2, 0));
        Assert.Equal(x, spline.GetControlPoint(other).X, 3);
        Assert.Equal(y, spline.GetControlPoint(other).Y, 3);
    }

    [Fact]
    public void All_curves_but_the_last_can_be_removed()
    {
        var spline = Line(1);
        spline.AddCurve();
        Assert.Equal((2, 7, 6f), (spline.CurveCount, spline.ControlPointCount, spline.GetPoint(1).X));
        spline.RemoveCurve();
        // The second call finds a single curve and must leave it, so the spline still ends at 3.
        spline.RemoveCurve();
        Assert.Equal((1, 3f), (spline.CurveCount, spline.GetPoint(1).X));
    }
}
