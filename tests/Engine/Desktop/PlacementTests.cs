/*
 * Checks that Placement.Fit keeps a window and its borders within the room beside the task bar,
 * shrinking the content if it must, and leaves a window that fits where it is.
 */
using SkiaSharp;

namespace Quellin.Engine.Tests;

public class PlacementTests
{
    const int Edge = 8, TaskBar = 40; // at a scale of 1

    /// <summary>
    /// On 1366 x 768 the task bar leaves 728 of the height; less 31 for the title bar and 8 for the
    /// lower edge, 689 remain. At a scale of 1.5 the edges are 12 wide, so 1920 leaves 1896.
    /// </summary>
    [Theory]
    [InlineData(1366, 768, 1, 31, 1280, 689)]
    [InlineData(1920, 1080, 1.5f, 45, 1896, 963)]
    [InlineData(1920, 1200, 1.5f, 45, 1896, 1080)]
    [InlineData(1280, 720, 1, 0, 1264, 672)]
    [InlineData(2560, 1440, 1, 31, 1280, 720)]
    public void The_title_bar_and_all_edges_are_on_the_screen(int width, int height, float scale, int titleBar, int expectedWidth, int expectedHeight)
    {
        var display = new SKRectI(0, 0, width, height);
        var room = display with { Bottom = height - (int)(TaskBar * scale) };
        int edge = (int)(Edge * scale);
        var borders = new Borders(edge, titleBar, edge, edge);
        var opened = SKRectI.Create((width - 1280) / 2, (height - 720) / 2, 1280, 720); // the system centres it without its borders

        var content = Placement.Fit(opened, new((int)(1280 * scale), (int)(720 * scale)), room, borders);

        Assert.Equal(new SKSizeI(expectedWidth, expectedHeight), content.Size);
        Assert.True(room.Contains(borders.Around(content)), $"{content} in {room}");
    }

    [Fact]
    public void A_window_that_fits_stays_where_the_system_has_put_it()
    {
        var content = SKRectI.Create(100, 60, 1280, 720);
        Assert.Equal(content, Placement.Fit(content, content.Size, new(0, 0, 1920, 1040), new(8, 31, 8, 8)));
    }
}
