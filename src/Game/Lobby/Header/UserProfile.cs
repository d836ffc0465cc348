using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The player's badge: who he is, how far he has come, what he owns.</summary>
public sealed class UserProfile : Node
{
    readonly Label name = new("", Text.Label, Palette.Paper, width: 116) { MaxLines = 1 };
    readonly Label level = new("", Text.Small with { Size = 14 }, Palette.Mist);
    readonly ProgressBar levelProgress = new(114, Palette.Amber) { Size = new(114, 9) };
    readonly ProfilePicture picture = new(68);
    readonly CurrencyCounter chips, cash;

    public UserProfile()
    {
        chips = new(Token.Chip, 176, () => BuyCoinsClicked?.Invoke());
        cash = new(Token.Cash, 130, () => BuyCashClicked?.Invoke());
        Size = new(570, 80);
        Add(new Drawing(192, 60, (canvas, area) => Surfaces.Glass(canvas, area, 18)), Place.TopLeft(40, 20).ByEdge);
        Add(name, Place.TopLeft(102, 25).ByEdge);
        Add(level, Place.TopLeft(102, 44).ByEdge);
        Add(levelProgress, Place.TopLeft(102, 64).ByEdge);
        Add(picture, Place.TopLeft(56, 50));
        Add(chips, Place.TopLeft(246, 29).ByEdge);
        Add(cash, Place.TopLeft(440, 29).ByEdge);
    }

    public event Action? BuyCoinsClicked, BuyCashClicked;

    public void SetData(User user, int experiencePercentage, ProfilePictureHelper pictures)
    {
        name.Text = user.ShortName();
        level.Text = $"Level: {user.level}";
        levelProgress.Share = experiencePercentage / 100f;
        pictures.RequestProfilePicture(user, picture);
        UpdateCurrency(user, user.chips, user.Cash, animate: false);
    }

    public void UpdateCurrency(User user, long oldChipAmount, long oldCashAmount, bool animate)
    {
        chips.UpdateCurrency(oldChipAmount, user.chips, animate);
        cash.UpdateCurrency(oldCashAmount, user.Cash, animate);
    }
}
