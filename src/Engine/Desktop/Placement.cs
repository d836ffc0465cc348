using SkiaSharp;

namespace Quellin.Engine;

/// <summary>The widths of the title bar and of the edges that the system draws around a window.</summary>
public readonly record struct Borders(int Left, int Top, int Right, int Bottom)
{
    public SKRectI Around(SKRectI content) => new(content.Left - Left, content.Top - Top, content.Right + Right, content.Bottom + Bottom);
}

/// <summary>Places a window when it opens.</summary>
public static class Placement
{
    /// <summary>Finds a place where the whole window can be seen, with its title bar. It shrinks if it has to.</summary>
    /// <param name="content">Where the system has put the window's content.</param>
    /// <param name="wanted">The size that the content should have.</param>
    /// <param name="room">The part of the display that no task bar covers.</param>
    /// <returns>The new place of the content. The old one if nothing has to change, otherwise the middle of the room.</returns>
    public static SKRectI Fit(SKRectI content, SKSizeI wanted, SKRectI room, Borders borders)
    {
        if (content.Size == wanted && room.Contains(borders.Around(content))) return content;
        var free = new SKRectI(room.Left + borders.Left, room.Top + borders.Top, room.Right - borders.Right, room.Bottom - borders.Bottom);
        int width = Math.Min(wanted.Width, free.Width);
        int height = Math.Min(wanted.Height, free.Height);
        return SKRectI.Create(free.Left + (free.Width - width) / 2, free.Top + (free.Height - height) / 2, width, height);
    }
}
