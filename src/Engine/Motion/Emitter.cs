using System.Numerics;
using SkiaSharp;

namespace Quellin.Engine;

/// <summary>
/// Throws small pictures out of its middle: sparks, hearts, coins. The path of each is computed from its number and age, so no state is kept.
/// </summary>
public sealed class Emitter(Vector2 size, Action<SKCanvas> draw) : Node
{
    readonly Sketch picture = new(size, draw);
    double began, ended;
    Routine? flight;

    /// <summary>How many pictures come out, and the seconds between them. With 0 seconds all come out at once.</summary>
    public int Pieces { get; init; } = int.MaxValue;
    public float Every { get; init; } = 0.05f;

    /// <summary>Seconds until a picture has faded.</summary>
    public float Life { get; init; } = 1;

    /// <summary>The speed at the start in units per second, and how much of it is added downwards each second.</summary>
    public float Speed { get; init; } = 200;
    public float Fall { get; init; } = 200;

    /// <summary>The greatest angle from straight up to either side, in degrees.</summary>
    public float Spread { get; init; } = 180;

    /// <summary>Starts from the beginning, even while it plays.</summary>
    public void Play(float delay = 0)
    {
        began = Stage!.Time + delay;
        ended = double.PositiveInfinity;
        flight?.Stop();
        flight = Run(Fly());
    }

    /// <summary>No more pictures come out. Those in the air continue.</summary>
    public void Stop() => ended = Math.Min(ended, Stage?.Time ?? 0);

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        double now = Stage!.Time;
        for (int i = First(now - Life); i < First(Math.Min(now, ended)); i++)
            Draw(canvas, i, (float)(now - began - i * (double)Every), alpha);
    }

    protected override void OnDestroy() => picture.Dispose();

    IEnumerator<Wait> Fly()
    {
        while (First(Stage!.Time - Life) < First(ended))
        {
            Invalidate();
            yield return Wait.Frame;
        }
        Invalidate();
    }

    // The number of the first picture that comes out after that time.
    int First(double time)
    {
        if (time < began) return 0;
        return Every > 0 ? (int)Math.Min(Pieces, Math.Floor((time - began) / Every) + 1) : Pieces;
    }

    void Draw(SKCanvas canvas, int number, float age, float alpha)
    {
        float share = age / Life, speed = Speed * (0.5f + 0.5f * Random(number, 1));
        var (sin, cos) = MathF.SinCos((2 * Random(number, 2) - 1) * Spread * MathF.PI / 180);
        canvas.Save();
        canvas.Translate(Size.X / 2 + age * speed * sin, Size.Y / 2 - age * speed * cos + age * age * Fall / 2);
        canvas.RotateDegrees(360 * (Random(number, 3) - 0.5f) * share);
        canvas.Translate(-size.X / 2, -size.Y / 2);
        picture.Draw(canvas, Stage!.Density, alpha * (1 - share * share));
        canvas.Restore();
    }

    // The same number gives the same result, so a picture keeps its path.
    static float Random(int number, int kind)
    {
        float wild = MathF.Sin(number * 12.9898f + kind * 78.233f) * 43758.547f;
        return wild - MathF.Floor(wild);
    }
}
