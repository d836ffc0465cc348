/*
 * Draws the lamps' glow and the fireflies from a single looping time value. Enabling the node
 * starts a tween that hands its progress to Show, which stores it and requests a redraw. DrawNow
 * then computes each light anew, so no firefly keeps a state of its own.
 */
using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The permanent animations of the map: flickering lamps and fireflies.</summary>
public sealed class MapLights : Node
{
    const float Loop = 60, FramesASecond = 10, LampRadius = 90;
    const int Fireflies = 12;

    /// <summary>
    /// Progress through the loop, from 0 to 1. Waves run a whole number of times per loop, so the
    /// restart causes no jump.
    /// </summary>
    float time;

    protected override void OnEnable() => new Tween(this, Loop, Show, Ease.Linear).Repeat(Engine.Loop.Again).Pace(FramesASecond);

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        int number = 0;
        foreach (var lamp in HuntMap.Lamps(new(0, 0, Size.X, Size.Y)))
        {
            // Varies between 0.1 and 0.4.
            float strength = 0.25f + 0.15f * Wave(7, number++);
            Brush.Light(canvas, Brush.Around(lamp.X, lamp.Y, LampRadius * lamp.Scale), Palette.Gold.Fade(strength * alpha));
        }
        for (int i = 0; i < Fireflies; i++) DrawFirefly(canvas, i, alpha);
    }

    void DrawFirefly(SKCanvas canvas, int number, float alpha)
    {
        // Fixed for each number: firefly 3 gets 0.954 of the width and a height of 531.
        var home = new Vector2((number * 0.618f + 0.1f) % 1 * Size.X, 500 + number * 97 % 260);
        float x = home.X + 40 * Wave(3, number), y = home.Y + 18 * Wave(5, number + 0.5f);
        // The negative half of the wave is cut off, so a firefly is dark for half of each cycle of
        // about 6.7 seconds.
        float light = alpha * Math.Max(0, Wave(9, number * 0.7f));
        Brush.Light(canvas, Brush.Around(x, y, 13), Palette.Glow.Fade(0.7f * light));
        canvas.DrawCircle(x, y, 1.8f, Brush.Fill(Palette.Paper.Fade(light)));
    }

    /// <summary>A wave between -1 and 1 that repeats several times in a loop.</summary>
    float Wave(int times, float shift) => MathF.Sin((time * times + shift) * MathF.Tau);

    void Show(float share)
    {
        time = share;
        Invalidate();
    }
}
