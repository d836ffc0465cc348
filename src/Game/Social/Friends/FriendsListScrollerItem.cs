/*
 * Shows one friend with his picture, name, level and chips, and offers to join his table or to
 * send him coins. Rows are reused, so Show must replace whatever belonged to the previous friend.
 * The click handlers read the friend field at the moment of the click and pass that friend to the
 * scroller, which decides what happens. Draw paints the parts that aren't child nodes, among them
 * the check mark and the online badge.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// A row of the friends list, with a button that depends on the friend's state. A click beside the button opens his profile, or selects him in
/// remove mode.
/// </summary>
public sealed class FriendsListScrollerItem : Control
{
    const float Inset = 8, ButtonWidth = 158;
    const int LongestName = 15;

    readonly ProfilePictureHelper pictures;
    readonly ProfilePicture picture = new(76);
    readonly Label name = new("", Text.Heading);
    readonly Button join, coins;
    Friend? friend;
    int index;
    bool isRemoving, isTicked;

    public FriendsListScrollerItem(FriendsListScroller list, ProfilePictureHelper pictures)
    {
        this.pictures = pictures;
        Clicked = () => list.Click(friend!);
        Add(picture, Place.Left(Inset + 50));
        Add(name, Place.Left(Inset + 104, 14).ByEdge);
        join = Add(new Button("Join", Kind.Go, () => list.Join(friend!), Icon.Play) { Size = new(ButtonWidth, 54) },
            Place.Right(20 + ButtonWidth / 2));
        coins = Add(new Button("Send coins", Kind.Secondary, () => list.SendCoins(friend!)) { Size = new(ButtonWidth, 54) },
            Place.Right(20 + ButtonWidth / 2));
    }

    Action Clicked { get; }

    protected override float AlphaWhenOff => 1;

    public void Show(Friend friend, int index, bool isRemoving, bool isTicked)
    {
        this.friend = friend;
        Subject = friend.uid;
        this.index = index;
        this.isRemoving = isRemoving;
        this.isTicked = isTicked;
        name.Text = TextUtil.Truncate(friend.ShortName, LongestName);
        join.Active = !isRemoving && friend.IsInJoinableTable();
        // Both buttons have the same place, so at most one may be active. A friend at a joinable
        // table gets "Join", and one who is offline gets "Send coins". One who is online without
        // such a table gets neither, which leaves the place free for the badge.
        coins.Active = !isRemoving && !friend.isOnline && !join.Active;
        coins.Usable = !friend.HasSentCoins();
        pictures.RequestProfilePicture(friend.uid!, friend.platform_uid, friend.platform, picture);
        Redraw();
    }

    protected override void Click() => Clicked();

    protected override void Draw(SKCanvas canvas)
    {
        // A row has no friend until the first call of Show, and then there is nothing to draw.
        if (friend == null) return;
        var row = new SKRect(Inset, 0, Area.Right, Area.Bottom);
        Rows.Draw(canvas, row, index);
        if (State is Press.Hover or Press.Pressed) canvas.DrawRoundRect(row, 10, 10, Brush.Fill(Palette.Glow.Fade(0.5f)));
        string level = $"Level: {friend.level}";
        Text.Draw(canvas, level, row.Left + 104, row.MidY + 15, Text.Small, Palette.Clay);
        string chips = TextUtil.GetFormattedChipString(friend.chips, showMillions: false);
        // The amount starts behind the level, whose width varies: if the level is 60 wide, the
        // amount starts at 182 from the row's left edge.
        Amounts.Draw(canvas, Token.Chip, chips, row.Left + 122 + Text.Width(level, Text.Small), row.MidY + 15, Text.Small, Palette.Clay,
            Align.Left);
        if (isRemoving) Toggles.Check(canvas, Brush.Around(row.Right - 46, row.MidY, 18), isTicked);
        else if (friend.isOnline && !friend.IsInJoinableTable())
            Badges.Fact(canvas, row.Right - 20 - ButtonWidth / 2 - 36, row.MidY, Icon.Check, "Online", Palette.Leaf.Darker(0.3f));
    }
}
