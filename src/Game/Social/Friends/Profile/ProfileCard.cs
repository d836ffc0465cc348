/*
 * Shows a player's picture, balance and three facts, with buttons for friendship and blocking or,
 * in the player's own profile, his level and progress. The Show that takes a profile must come
 * first, because it creates the facts that ShowOwnBalance and ShowFriendCount overwrite. The
 * buttons just raise events; their look changes when IsBlocked is set or Show is called with a
 * FriendState. Draw paints the balance and the facts from fields, so methods that change those end
 * with Redraw.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The state of the friendship button in a profile.</summary>
public enum FriendState { Add, Awaiting, Remove, CannotAdd }

/// <summary>The left side of a profile: picture, balance and the buttons for friendship and blocking.</summary>
sealed class ProfileCard : Node
{
    const float Edge = 16, FirstFact = 240, FactHeight = 34;

    readonly ProfilePicture picture = new(140);
    readonly Button friend, block;
    readonly Label level = new("", Text.Label, Palette.Ink), percentage = new("", Text.Small, Palette.Clay);
    readonly ProgressBar progress;
    (string Name, string Value)[] facts = [];
    string chips = "";

    public ProfileCard(float height)
    {
        Size = new(248, height);
        float width = Size.X - 2 * Edge;
        Add(picture, Place.Top(88));
        friend = Add(new Button("Add friend", Kind.Go, () => FriendClicked?.Invoke()) { Size = new(width, 54) }, Place.Bottom(103));
        // The event carries the wanted state, the opposite of the present one. The card itself
        // stays as it is until IsBlocked is set.
        block = Add(new Button("Block", Kind.Secondary, () => BlockClicked?.Invoke(!IsBlocked), Icon.Block) { Size = new(width, 50) },
            Place.Bottom(39));
        level.Place = Place.BottomLeft(24, 58).ByEdge;
        percentage.Place = Place.BottomRight(24, 58).ByEdge;
        progress = new(Size.X - 48, Palette.Amber) { Size = new(Size.X - 48, 20) };
        Add(level);
        Add(percentage);
        Add(progress, Place.Bottom(34));
    }

    public event Action? FriendClicked;
    public event Action<bool>? BlockClicked;

    public bool IsBlocked
    {
        get;
        set
        {
            field = value;
            block.Text = value ? "Unblock" : "Block";
        }
    }

    public void Show(UserProfileResponse profile, bool isOwn, int experiencePercentage, ProfilePictureHelper pictures)
    {
        var user = profile.user;
        // The blank picture comes first, so that the previous player's picture doesn't remain
        // while the new one is being requested.
        picture.Show(Avatar.Blank);
        pictures.RequestProfilePicture(user, picture);
        // The second fact is left empty here and filled by ShowFriendCount below. In the player's
        // own profile, ShowOwnBalance replaces the level with the cash, since the level has its
        // own label there.
        facts = [("Level:", Number(user.level)), default, ("Country:", profile.country ?? "-")];
        if (isOwn) ShowOwnBalance(user);
        else chips = TextUtil.GetFormattedChipString(user.chips);
        ShowFriendCount(profile.friendCount);
        // The buttons and the progress share the bottom of the card, so one group is active
        // exactly when the other isn't.
        friend.Active = block.Active = !isOwn;
        level.Active = percentage.Active = progress.Active = isOwn;
        level.Text = $"Level: {user.level}";
        percentage.Text = $"{experiencePercentage}%";
        progress.Share = experiencePercentage / 100f;
        Redraw();
    }

    /// <summary>
    /// Can also be called alone after the balance has changed, but not before the first profile is
    /// shown: the facts are empty then, and the index would be out of range.
    /// </summary>
    public void ShowOwnBalance(User user)
    {
        chips = TextUtil.GetFormattedChipString(user.chips);
        facts[0] = ("Cash:", Number(user.Cash));
        Redraw();
    }

    public void ShowFriendCount(int count)
    {
        facts[1] = ("Friends:", Number(count));
        Redraw();
    }

    public void Show(FriendState state)
    {
        friend.Text = state switch { FriendState.Remove => "Remove", FriendState.Awaiting => "Waiting", _ => "Add friend" };
        friend.Icon = state switch { FriendState.Remove => Icon.Trash, FriendState.Awaiting => Icon.Clock, _ => Icon.AddFriend };
        friend.Kind = state == FriendState.Remove ? Kind.Danger : Kind.Go;
        // CannotAdd has the text and icon of Add, but the button can't be used; the same holds
        // while an answer is awaited.
        friend.Usable = state is FriendState.Add or FriendState.Remove;
    }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Plate(canvas, new(0, 0, Size.X, Size.Y), 18);
        Amounts.Draw(canvas, Token.Chip, chips, Size.X / 2, 190, Text.Title with { Size = 26 }, Palette.Ink);
        for (int i = 0; i < facts.Length; i++)
        {
            // The three facts lie at 240, 274 and 308.
            float y = FirstFact + i * FactHeight;
            Text.Draw(canvas, facts[i].Name, 24, y, Text.Body, Palette.Clay);
            Text.Draw(canvas, facts[i].Value, Size.X - 24, y, Text.Label, Palette.Ink, Align.Right);
        }
    }

    /// <summary>
    /// Groups the digits with commas whatever the computer's language is: 1234567 becomes
    /// "1,234,567".
    /// </summary>
    static string Number(long value) => value.ToString("N0", CultureInfo.InvariantCulture);
}
