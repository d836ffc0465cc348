/*
 * Lays out and draws what the inbox's rows have in common, while derived cells supply the data and
 * handle the events. A cell is filled through Show, and ShowSender requests the picture of a
 * player. Show sets text, colours and the sender's state anew, so a cell can be filled repeatedly
 * with different items.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A row with its sender, its text and two buttons. The game's own messages are violet and carry its emblem.</summary>
abstract class InboxCell : Node
{
    const float Left = 8, Right = 14, PictureMiddle = Left + 62, TextLeft = Left + 124, ActionWidth = 132, TextRight = 260;

    readonly DrawnButton sender;
    readonly ProfilePicture picture = new(80);
    readonly Label text = new("", Text.Heading, width: 0) { MaxLines = 1 }, date = new("", Text.Small, Palette.Mist);
    readonly Button action;
    /// <summary>
    /// Kept from Show, because the drawing methods run later.
    /// </summary>
    bool isFromGame;

    protected InboxCell(string action, Icon dismiss)
    {
        // The lambda reads the event at the click, so handlers added after construction are
        // called; the event itself would still be null here.
        sender = Add(new DrawnButton(84, 84, DrawSender, () => SenderClicked?.Invoke()), Place.Left(PictureMiddle));
        sender.Add(picture, Place.Center());
        Add(text, Place.Left(TextLeft, 14).ByEdge);
        Add(date, Place.Left(TextLeft, -18).ByEdge);
        this.action = Add(new Button(action, Kind.Secondary, () => ActionClicked?.Invoke()), Place.Right(Right + 170));
        this.action.Size = new(ActionWidth, 54);
        Add(new Button(dismiss, Kind.Ghost, () => DismissClicked?.Invoke()) { Sound = "Close-Back" }, Place.Right(Right + 54));
    }

    public event Action? SenderClicked, ActionClicked, DismissClicked;

    protected void Show(string message, string? created, bool isRead, bool isFromGame)
    {
        this.isFromGame = isFromGame;
        text.Text = message;
        text.Color = isRead ? Palette.Mist : Palette.Paper;
        date.Text = created ?? "";
        FitText();
        picture.Active = !isFromGame;
        // The game has no profile to open, so its emblem can't be clicked.
        sender.Usable = !isFromGame;
        sender.Redraw();
        Redraw();
    }

    protected void ShowSender(ProfilePictureHelper pictures, long uid, long platformUid, LoginPlatform platform) =>
        pictures.RequestProfilePicture($"{uid}", platformUid, platform, picture);

    protected void ShowAction(bool isThere, bool isUsable)
    {
        action.Active = isThere;
        action.Usable = isUsable;
    }

    protected override void OnResize() => FitText();

    protected override void Draw(SKCanvas canvas) => MessageRows.RowGround(canvas, new(Left, 2, Size.X - Right, Size.Y - 2), isFromGame);

    // The end of the sentence says what is being accepted, and a long name must not push it out.
    void FitText()
    {
        // TextLeft is 8 + 124 = 132 and 260 are kept for the buttons, so a row 900 wide leaves
        // 508. Without a positive width, as before the first layout, nothing is fitted; OnResize
        // does it later.
        float room = Size.X - TextLeft - TextRight;
        if (room <= 0) return;
        text.Style = Text.Fit(text.Text, Text.Heading, room);
        text.Size = new(room, text.Size.Y);
    }

    void DrawSender(SKCanvas canvas, SKRect area, Press press)
    {
        if (isFromGame) Marks.Sender(canvas, area.MidX, area.MidY, 40);
        else if (press is Press.Hover or Press.Pressed) Avatars.Ring(canvas, area.MidX, area.MidY, 41, Palette.Glow);
    }
}
