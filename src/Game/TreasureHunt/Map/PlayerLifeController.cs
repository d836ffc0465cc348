/*
 * Draws the row of hearts from a stored count and shows changes to it with temporary heart
 * drawings. LoseLife and Refill each get such a heart from MakeHeart, fly it between its place in
 * the row and the middle of the window, and destroy it at the end. Refresh changes the stored
 * count at the moment in the motion when the row has to match. The motions are returned so that
 * the caller can wait for them.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// The player's three hearts. One that is lost flies to the middle of the window, and those that he buys come from there.
/// </summary>
public sealed class PlayerLifeController : Node
{
    const float Rest = 0.5f, FlightTime = 0.9f, BreakTime = 0.6f, RefillTime = 0.6f, BetweenRefills = 0.1f, HeartSize = 32,
        LostHeartScale = 5;

    readonly Drawing hearts;
    int lives;

    public PlayerLifeController()
    {
        Size = new(150, 48);
        hearts = Add(new Drawing((canvas, area) => HuntPieces.Lives(canvas, area, lives)), Place.All());
    }

    public int Lives => lives;

    public void Refresh(int lives)
    {
        this.lives = lives;
        hearts.Redraw();
    }

    /// <param name="left">How many are left.</param>
    public Motion LoseLife(int left)
    {
        // The number left is also the index of the heart that goes: from 3 to 2, the one at index
        // 2 flies off.
        var heart = MakeHeart(left);
        var flight = new Timeline(this).Wait(Rest).Call(() =>
        {
            // The loose heart appears in the same call in which the row loses one, so the heart
            // seems to leave its place.
            heart.Active = true;
            Refresh(left);
        });
        flight.Append(heart.MoveTo(MiddleOfWindow(), FlightTime, Ease.QuadInOut)).Join(heart.ScaleTo(LostHeartScale, FlightTime));
        flight.Append(heart.Shake(6, 8, BreakTime)).Append(heart.ScaleTo(LostHeartScale * 1.3f, 0.3f)).Join(heart.FadeTo(0, 0.3f));
        return flight.Call(heart.Destroy);
    }

    /// <summary>Bought hearts fly to their places one after the other.</summary>
    public Motion Refill(int lives)
    {
        var flight = new Timeline(this);
        for (int i = this.lives; i < lives; i++)
        {
            // Each callback needs a count of its own; the loop variable would have its final value
            // by the time they run.
            int count = i + 1;
            var heart = MakeHeart(i);
            var home = heart.Position;
            heart.Position = MiddleOfWindow();
            heart.Scale = new(LostHeartScale);
            heart.Active = true;
            // Going from 1 to 3, the hearts begin at 0 and 0.1 and land at 0.6 and 0.7.
            float begin = (i - this.lives) * BetweenRefills;
            flight.Insert(begin, heart.MoveTo(home, RefillTime, Ease.QuadIn)).Insert(begin, heart.ScaleTo(1, RefillTime, Ease.QuadIn));
            flight.CallAt(begin + RefillTime, () =>
            {
                heart.Destroy();
                Refresh(count);
            });
        }
        return flight;
    }

    Drawing MakeHeart(int index)
    {
        // The row has a margin of 14 at each end. With three lives a step is 122 / 3, about 40.7,
        // and index 0 gets an offset of about 34.3.
        float step = (Size.X - 28) / TreasureHuntModel.StartLives;
        return Add(new Drawing(HeartSize, HeartSize, DrawHeart) { Active = false }, Place.Left(14 + step * (index + 0.5f)));
    }

    static void DrawHeart(SKCanvas canvas, SKRect area) => Tokens.Draw(canvas, Token.Heart, area.MidX, area.MidY, area.Width);

    System.Numerics.Vector3 MiddleOfWindow()
    {
        var middle = FromView(Stage!.Root.Middle);
        // Turns y round and counts it from half the height: at a height of 48, a y of 24 becomes
        // 0.
        return new(middle.X, Size.Y / 2 - middle.Y, 0);
    }
}
