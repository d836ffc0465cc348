/*
 * Groups the picture, name, level and two currency counters at fixed positions, and passes presses
 * on as events. SetData fills everything for a user and sets the amounts at once, while
 * UpdateCurrency touches only the counters and can animate them.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The player's picture, name, level, chips and cash.</summary>
public sealed class UserProfile : Node
{
    readonly Label name = new("", Text.Label, Palette.Paper, width: 116) { MaxLines = 1 };
    readonly Label level = new("", Text.Small with { Size = 14 }, Palette.Mist);
    readonly ProgressBar levelProgress = new(114, Palette.Amber) { Size = new(114, 9) };
    readonly ProfilePicture picture = new(68);
    readonly CurrencyCounter chips, cash;

    public UserProfile()
    {
        // The event is read at the press, so handlers that subscribe after construction are called
        // too.
        chips = new(Token.Chip, 176, () => BuyCoinsClicked?.Invoke());
        cash = new(Token.Cash, 130, () => BuyCashClicked?.Invoke());
        Size = new(570, 80);
        Add(new DrawnButton(212, 68, DrawBadge, () => Clicked?.Invoke()) { Name = "Profile" }, Place.TopLeft(20, 16).ByEdge);
        Add(name, Place.TopLeft(102, 25).ByEdge);
        Add(level, Place.TopLeft(102, 44).ByEdge);
        Add(levelProgress, Place.TopLeft(102, 64).ByEdge);
        Add(picture, Place.TopLeft(56, 50));
        Add(chips, Place.TopLeft(246, 29).ByEdge);
        Add(cash, Place.TopLeft(440, 29).ByEdge);
    }

    /// <summary>Raised when the player presses his picture.</summary>
    public event Action? Clicked;

    public event Action? BuyCoinsClicked, BuyCashClicked;

    public void SetData(User user, int experiencePercentage, ProfilePictureHelper pictures)
    {
        name.Text = user.ShortName();
        level.Text = $"Level: {user.level}";
        // The bar takes a fraction: 45 percent becomes 0.45.
        levelProgress.Share = experiencePercentage / 100f;
        pictures.RequestProfilePicture(user, picture);
        // Without animation the counters drop changes that still wait, which might belong to older
        // data.
        UpdateCurrency(user, user.chips, user.Cash, animate: false);
    }

    /// <summary>
    /// The user must already hold the new amounts; the old ones come from the caller, and a counter
    /// animates only if the two differ.
    /// </summary>
    public void UpdateCurrency(User user, long oldChipAmount, long oldCashAmount, bool animate)
    {
        chips.UpdateCurrency(oldChipAmount, user.chips, animate);
        cash.UpdateCurrency(oldCashAmount, user.Cash, animate);
    }

    static void DrawBadge(SKCanvas canvas, SKRect area, Press press)
    {
        // The glass starts 20 to the right of the button's edge, so that the picture, which is
        // added later, overlaps its left end.
        var glass = new SKRect(20, 4, area.Right, 64);
        Surfaces.Glass(canvas, glass, 18);
        if (press is Press.Hover or Press.Pressed) canvas.DrawRoundRect(glass, 18, 18, Brush.Fill(Palette.Paper.Fade(0.12f)));
    }
}
