/*
 * Shows a new level with its prize and a star; the button does nothing but dismiss the popup. The
 * constructor is private, so a popup comes from CreateAndShow, which also plays the sound. Once it
 * is enabled, it puts the celebration behind itself, and the mediator dismisses it when the intro
 * scene starts to load.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Congratulates the player on a new level. The server has paid the prize already.</summary>
public sealed class LevelUpPopup : Popup
{
    readonly int level;

    LevelUpPopup(int level) : base("LEVEL UP!", 540, 480)
    {
        this.level = level;
        Place = Place.Center(0, -60); // makes room for the star
        const string message = "CONGRATULATIONS!\nYou reached to a higher level!";
        Paper.Add(new Label(message, Text.Message, width: Paper.Size.X, align: Align.Center), Place.Top(50));
        Paper.Add(new Drawing(Paper.Size.X, 148, DrawPrize), Place.Top(186));
        Paper.Add(new Button("COLLECT", Kind.Go, Dismiss) { Size = new(300, 66) }, Place.Bottom(0).ByEdge);
        Add(new Drawing(200, 200, DrawStar), Place.Top(-102));
    }

    public static void CreateAndShow(PopupManager popups, IAudioManager audio, int level) =>
        new LevelUpPopup(level).Show(popups, onShow: () => audio.PlaySfx("Level up popup open"));

    /// <summary>
    /// Celebration adds itself to the popup's parent, so the popup must have one by now. It ends by
    /// itself when the popup is no longer awake, and nothing has to be removed here.
    /// </summary>
    protected override void OnEnable() => Celebration.Behind(this, Place.Center(0, 130));

    void DrawPrize(SKCanvas canvas, SKRect area)
    {
        Surfaces.Plate(canvas, area, gold: true);
        Text.Draw(canvas, "Collect your reward!", area.MidX, 34, Text.Body, Palette.Cocoa, Align.Center);
        // The prize is computed, not received: level 7 shows 50 * (7 + 1) = 400. GetPrize limits
        // the level to 100, so the amount stays at 5050 from there on.
        Amounts.Draw(canvas, Token.Chip, $"{LevelUpHelper.GetPrize(level):N0}", area.MidX, 92, Text.Display, Palette.Ink);
    }

    void DrawStar(SKCanvas canvas, SKRect area)
    {
        // The order is from back to front: the light, a bronze star 7 lower that remains visible
        // as an edge, the gold star, a smaller one inside it, and the number.
        Brush.Light(canvas, SKRect.Inflate(area, 70, 70), Palette.Gold.Fade(0.6f));
        Marks.Star(canvas, area.MidX, area.MidY + 7, 84, Palette.Bronze);
        Marks.Star(canvas, area.MidX, area.MidY, 84, Palette.Gold);
        Marks.Star(canvas, area.MidX, area.MidY, 68, Palette.Glow);
        Text.Draw(canvas, $"{level}", area.MidX, area.MidY + 4, Text.Display with { Size = 54 }, Palette.Cocoa, Align.Center);
    }
}

/// <summary>The popup follows the player to the lobby, but not to the login screen, where nobody is signed in.</summary>
public sealed class LevelUpPopupMediator(LevelUpPopup view) : Mediator
{
    [SceneEvent(QuellinScenes.IntroScene, SceneEventType.Loading)]
    public void OnSignedOut() => view.Dismiss();
}
