/*
 * Lays out the friends list with its buttons and messages, and reports the player's clicks as
 * events. SwitchTo decides from a state which controls are visible, while SetRemoveMode only
 * changes the mode, clears the search and raises ModeChanged. Whoever handles that event has to
 * call SwitchTo for the buttons to follow. FriendsBindings pairs the panel with
 * FriendsListMediator. The constructor places all controls at once, several on the same spot, and
 * relies on SwitchTo to show only those that fit the state.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Determines which controls the friends list has, and whether it shows a message instead of friends.</summary>
public enum FriendsListState { GuestNoFriends, Guest, FbNoPermissions, FbNoFriends, FriendsList, RemoveFriends }

/// <summary>The panel with the player's friends. He can join them at their tables, remove them and invite new ones.</summary>
public sealed class FriendsListController : LobbyPanelToggle
{
    /// <summary>
    /// The top strip, the bottom strip and two gaps take 50 + 64 + 2 * 12 = 138 from the height of
    /// the body; the list gets the rest.
    /// </summary>
    const float TopHeight = 50, BottomHeight = 64, Gap = 12, ButtonWidth = 116;

    const string GuestMessage = "You can meet other players and\nadd them as friends. You can join\nyour friends' games.";
    const string FbNoFriendsMessage =
        "You can invite your Facebook\nfriends or meet other players and\nadd them as friends.\n\n" +
        "Friends can join your games\nand send Gift Coins.";

    /// <summary>
    /// The row is drawn around its middle element, so an odd number of faces keeps it symmetrical.
    /// </summary>
    static readonly Avatar[] Faces = [Avatar.Fox, Avatar.Zola, Avatar.Otto, Avatar.Ines, Avatar.Panda];

    readonly Label reward = new("", Text.Label, Palette.Paper) { Signs = [Signs.Of(Token.Chip)] };
    readonly Label selected = new("", Text.Heading, Palette.Paper);
    readonly TextField search;
    readonly Button edit, cancel, invite, facebook, remove;
    readonly Drawing message;
    /// <summary>
    /// Kept because the message is drawn later than SwitchTo runs, and DrawMessage chooses its
    /// words by it.
    /// </summary>
    FriendsListState state;

    public FriendsListController(ProfilePictureHelper pictures) : base(Icon.Friends, "Friends")
    {
        var size = Body.Size;
        // The reward shares the top strip with the search field, as the invite button shares the
        // bottom one with the selection count and the remove button. SwitchTo shows either the
        // first of each pair or the second, depending on the remove mode.
        Body.Add(reward, Place.TopLeft(14, 26) with { Pivot = new(0, 0.5f) });
        Scroller = Body.Add(new FriendsListScroller(new(size.X, size.Y - TopHeight - BottomHeight - 2 * Gap), pictures),
            Place.TopLeft(0, TopHeight + Gap).ByEdge);
        search = Body.Add(new TextField("Search", size.X - ButtonWidth - Gap, TopHeight, text => Scroller.Search(text)) { MaxLength = 40 },
            Place.TopLeft(0, 0).ByEdge);
        search.Add(new Drawing(24, 24, (canvas, area) => Icons.Draw(canvas, Icon.Search, area.MidX, area.MidY, 24, Palette.Clay)),
            Place.Right(28));
        // Edit and Cancel lie on the same spot in the top right corner. Edit needs the remove mode
        // to be off and Cancel needs it on, so they never show together after SwitchTo.
        edit = AddTop(new Button("Edit", Kind.Ghost, () => SetRemoveMode(true), Icon.Edit));
        cancel = AddTop(new Button("Cancel", Kind.Ghost, () => SetRemoveMode(false)));
        message = Body.Add(new Drawing(DrawMessage));
        facebook = new("Log in with Facebook", Kind.Secondary, () => FacebookClicked?.Invoke(), Icon.Facebook);
        invite = new("Invite friends", Kind.Primary, () => InviteClicked?.Invoke(), Icon.AddFriend);
        facebook.Size = invite.Size = new(size.X, BottomHeight);
        // Sits above the invite button: 64 for that button's height and 10 for the space between
        // them.
        Body.Add(facebook, Place.BottomLeft(0, BottomHeight + 10).ByEdge);
        Body.Add(invite, Place.BottomLeft(0, 0).ByEdge);
        Body.Add(selected, Place.BottomLeft(14, 32) with { Pivot = new(0, 0.5f) });
        remove = Body.Add(new Button("Remove", Kind.Danger, () => RemoveClicked?.Invoke(), Icon.Trash) { Size = new(210, BottomHeight) },
            Place.BottomRight(0, 0).ByEdge);
        Scroller.SelectionChanged += ShowSelection;
        // No selection has been reported yet, so this sets the first text, "0 Friends Selected",
        // and makes the remove button unusable.
        ShowSelection(0);
    }

    public event Action? Opened, InviteClicked, FacebookClicked, RemoveClicked;

    /// <summary>Raised when <see cref="IsRemoving"/> has changed.</summary>
    public event Action? ModeChanged;

    public FriendsListScroller Scroller { get; }

    public bool IsRemoving { get; private set; }

    /// <summary>The number of chips that the player gets for a new friend.</summary>
    public int Reward
    {
        set
        {
            // The switch to thousands comes at five digits: 9999 is formatted without it, 10000
            // with it. The sprite tag in the next line refers to the chip, the only entry in the
            // label's Signs.
            string chips = TextUtil.GetFormattedChipString(value, showThousands: value > 9999);
            reward.Show("Get <sprite=0> <color=#ffdf2b>{0}</color>  for each new friend", chips);
        }
    }

    public void SetRemoveMode(bool isRemoving)
    {
        // OnDisable calls this each time the panel closes, so an unchanged mode must not clear the
        // search or raise the event. IsRemoving is set before the event because handlers read the
        // new mode from it.
        if (IsRemoving == isRemoving) return;
        IsRemoving = isRemoving;
        search.Text = "";
        Scroller.SetRemoveMode(isRemoving);
        ModeChanged?.Invoke();
    }

    /// <param name="offersFacebook">Whether players can sign in with Facebook.</param>
    public void SwitchTo(FriendsListState state, bool offersFacebook, bool hasFriends)
    {
        this.state = state;
        bool isRemoving = state == FriendsListState.RemoveFriends;
        bool hasMessage = state is FriendsListState.GuestNoFriends or FriendsListState.FbNoPermissions or FriendsListState.FbNoFriends;
        reward.Active = invite.Active = !isRemoving;
        search.Active = cancel.Active = selected.Active = remove.Active = isRemoving;
        // Edit disappears while a message replaces the list. Beside a visible list it stays, but
        // can't be used if there are no friends to remove.
        edit.Active = !isRemoving && !hasMessage;
        edit.Usable = hasFriends;
        Scroller.Active = !hasMessage;
        facebook.Active = offersFacebook && state == FriendsListState.GuestNoFriends;
        message.Active = hasMessage;
        // With the Facebook button the bottom takes 2 * 64 + 10 = 138, otherwise 64. The message
        // then gets the body's height less 212 or 138, and the second is exactly the height of the
        // list that it replaces.
        float bottom = facebook.Active ? 2 * BottomHeight + 10 : BottomHeight;
        message.Size = new(Body.Size.X, Body.Size.Y - TopHeight - bottom - 2 * Gap);
        message.Place = Place.TopLeft(0, TopHeight + Gap).ByEdge;
        // Needed even if the size stays the same: a guest's message without the Facebook button is
        // as large as the one for an account without friends, but has other words.
        message.Redraw();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Opened?.Invoke();
    }

    /// <summary>
    /// A panel closed in remove mode opens again as the ordinary list.
    /// </summary>
    protected override void OnDisable() => SetRemoveMode(false);

    Button AddTop(Button button)
    {
        button.Size = new(ButtonWidth, TopHeight);
        return Body.Add(button, Place.TopRight(0, 0).ByEdge);
    }

    void ShowSelection(int count)
    {
        selected.Text = count == 1 ? "1 Friend Selected" : $"{count} Friends Selected";
        // Removing needs at least one selected friend, so the button follows each change of the
        // selection.
        remove.Usable = count > 0;
    }

    void DrawMessage(SKCanvas canvas, SKRect paper)
    {
        Brush.Shade(canvas, paper, 18, Palette.Paper, Palette.Cream);
        for (int i = 0; i < Faces.Length; i++)
        {
            // The distance from the middle face, which is 2, 1, 0, 1, 2 for the five. Faces
            // further out are lower and smaller: the middle one is at 100 with size 50, the
            // outermost at 128 with size 38.
            int away = Math.Abs(i - Faces.Length / 2);
            Avatars.Draw(canvas, Faces[i], paper.MidX + (i - Faces.Length / 2) * 84, paper.Top + 100 + away * 14, 50 - away * 6);
        }
        string words = state == FriendsListState.GuestNoFriends ? GuestMessage : FbNoFriendsMessage;
        Prose.Lines(canvas, words, paper.MidX, paper.Top + 284, Text.Heading, Palette.Ink);
    }
}
