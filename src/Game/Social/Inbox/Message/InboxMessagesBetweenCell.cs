/*
 * Shows one chat message as a speech bubble with its author's picture beside it and the date
 * below. HeightOf and SetData both rely on Measure, so the list must pass them the same width or
 * the bubble won't fit its row. SetData stores the bubble's box, which Draw uses later.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One message of a conversation. The player's own messages are on the right.</summary>
sealed class InboxMessagesBetweenCell : Node
{
    const float Edge = 16, Top = 12, PictureSize = 54, Tail = 22, InnerX = 18, InnerY = 14, LeastHeight = 120, AroundText = 94;

    readonly ProfilePictureHelper pictures;
    readonly DrawnButton sender;
    readonly ProfilePicture picture = new(PictureSize);
    readonly Label text = new("", Text.Body, Palette.Ink, width: 0), date = new("", Text.Tag, Palette.Mist);
    InboxMessageDataModel message = new();
    SKRect bubble;
    bool isOwn;

    public InboxMessagesBetweenCell(ProfilePictureHelper pictures, Action<long> openProfile)
    {
        this.pictures = pictures;
        // Reads the message field at the click, so a reused cell opens the profile of the author
        // it shows now.
        sender = Add(new DrawnButton(PictureSize, PictureSize, DrawRing, () => openProfile(message.friend_uid)));
        sender.Add(picture, Place.Center());
        Add(text);
        Add(date);
    }

    public static float HeightOf(InboxMessageDataModel message, float width) =>
        Math.Max(LeastHeight, Measure(message, width).Y + AroundText);

    public void SetData(InboxMessageDataModel message, float width, bool isOwn)
    {
        this.message = message;
        this.isOwn = isOwn;
        pictures.RequestProfilePicture($"{message.friend_uid}", message.friend_platform_uid, message.friend_platform, picture);
        var size = Measure(message, width);
        float beside = Edge + PictureSize + Tail;
        // With a width of 600 and a text 200 wide, an own bubble runs from 272 to 508, as far from
        // the right edge as others start from the left: 92.
        float left = isOwn ? width - beside - size.X - 2 * InnerX : beside;
        bubble = Brush.Box(left, Top, size.X + 2 * InnerX, size.Y + 2 * InnerY);
        text.Size = size;
        text.Text = message.message ?? "";
        date.Text = message.create_date ?? "";
        sender.Place = (isOwn ? Place.TopRight(Edge, Top) : Place.TopLeft(Edge, Top)).ByEdge;
        text.Place = Place.TopLeft(bubble.Left + InnerX, bubble.Top + InnerY).ByEdge;
        // Needs the new date text to be set already, because an own date is aligned by its width.
        date.Place = Place.TopLeft(isOwn ? bubble.Right - date.Size.X - 6 : bubble.Left + 6, bubble.Bottom + 6).ByEdge;
        Redraw();
    }

    // However long the message is, the tail points at its author.
    protected override void Draw(SKCanvas canvas) =>
        Bubbles.Speech(canvas, bubble, isOwn ? Side.Right : Side.Left, Math.Min(bubble.MidY, Top + PictureSize / 2));

    static void DrawRing(SKCanvas canvas, SKRect area, Press press)
    {
        if (press is Press.Hover or Press.Pressed) Avatars.Ring(canvas, area.MidX, area.MidY, area.Width / 2 + 1, Palette.Glow);
    }

    static Vector2 Measure(InboxMessageDataModel message, float width)
    {
        var page = new Paragraph(message.message ?? "", Text.Body, MessageRows.Room(width));
        // Rounded up with one to spare, since a narrower label could wrap into a line that the
        // height doesn't include.
        return new(MathF.Ceiling(page.Width) + 1, page.Height);
    }
}
