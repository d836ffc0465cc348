using Quellin.Engine;
using Quellin.Framework;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The picture of a gift. It may have several frames: they run from left to right, then down.</summary>
public sealed class GiftObject(IImageRepository images, GiftsModel gifts) : Picture
{
    const float Hertz = 60; // the unit in which the catalogue counts the duration of a frame

    Gift? gift;
    Sketch?[] frames = [];
    int frame;
    Routine? run;
    int latest; // the number of the last request. The same picture may be requested twice

    /// <summary>True if the player can't pay for the gift.</summary>
    public bool IsGrey { get; set => Set(ref field, value); }

    /// <param name="ready">Called once, with true if the picture could be loaded. It isn't called if another gift is set first.</param>
    public void Initialize(Gift? data, Action<bool>? ready = null)
    {
        Clear();
        gift = data;
        string url = gifts.GiftUrl(data);
        if (url == "")
        {
            ready?.Invoke(false);
            return;
        }
        int number = ++latest;
        Awaits = url;
        images.RequestImage(new(url, image => End(image)) { Error = _ => End(null) });

        void End(SharedImage? image)
        {
            if (Gone || Awaits != url || number != latest) return;
            bool fits = image != null && Fits(image.Image, data!);
            Awaits = null;
            if (fits) Show(image!);
            ready?.Invoke(fits);
        }
    }

    public new void Clear()
    {
        run?.Stop();
        Forget();
        frames = [];
        Image = null;
        gift = null;
    }

    protected override void OnEnable() => Animate();

    protected override void OnResize() => Forget();

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        if (frame >= frames.Length) return;
        int shown = frame;
        var sketch = frames[frame] ??= new(Size, inside => DrawFrame(inside, shown), reach: 0);
        sketch.Draw(canvas, Stage!.Density, alpha, IsGrey ? Look.Gifts.Grey : null);
    }

    protected override void OnDestroy()
    {
        Forget();
        base.OnDestroy();
    }

    static bool Fits(SKImage sheet, Gift gift)
    {
        if (gift.FrameCount <= 1) return true;
        if (gift.ColumnCount <= 0 || gift.RowCount <= 0 || gift.FrameCount > (long)gift.ColumnCount * gift.RowCount) return false;
        var (width, restX) = Math.DivRem(sheet.Width, gift.ColumnCount);
        var (height, restY) = Math.DivRem(sheet.Height, gift.RowCount);
        return restX == 0 && restY == 0 && width == height;
    }

    void Show(SharedImage image)
    {
        Image = image;
        frames = new Sketch?[Math.Max(1, gift!.FrameCount)];
        Animate();
    }

    void Animate()
    {
        run?.Stop();
        frame = 0;
        if (Awake && frames.Length > 1) run = Run(Move(gift!));
    }

    IEnumerator<Wait> Move(Gift gift)
    {
        while (true)
        {
            for (int value = 0; value <= gift.FrameCount; value++)
            {
                Set(ref frame, Math.Min(value, gift.FrameCount - 1));
                yield return Wait.For(gift.Speed / Hertz);
            }
            yield return Wait.For(gift.Delay);
        }
    }

    void DrawFrame(SKCanvas canvas, int index)
    {
        int columns = frames.Length > 1 ? gift!.ColumnCount : 1, rows = frames.Length > 1 ? gift!.RowCount : 1;
        var sheet = Image!.Image;
        int width = sheet.Width / columns, height = sheet.Height / rows;
        var source = SKRect.Create(index % columns * width, index / columns * height, width, height);
        canvas.DrawImage(sheet, source, new SKRect(0, 0, Size.X, Size.Y), Smooth, null);
    }

    void Forget()
    {
        foreach (var sketch in frames) sketch?.Dispose();
        Array.Clear(frames);
    }
}
