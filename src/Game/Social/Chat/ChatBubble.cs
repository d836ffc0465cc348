using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A speech bubble that shows several messages one after the other.</summary>
/// <param name="placeFor">Returns the place for a bubble of a given size, and the side at which the speaker is. Both may change while the
/// bubble is open.</param>
/// <param name="tailY">The height of the tail, if it isn't in the middle.</param>
public sealed class ChatBubble(Func<Vector2, (Side Tail, Place Place)> placeFor, float? tailY = null) : Node
{
    const float ShowAnimationDuration = 0.39f, HideAnimationDuration = 0.27f, ChatDisplayTime = 3.39f;
    const float EmojiWidth = 182, EmojiHeight = 138, EmojiSize = 88, Sway = 9;
    const float Aside = 0.2f; // seconds in which it moves out of the way
    const int LongestQueue = 5;

    readonly Queue<ChatItem> queue = [];
    ChatItem? shown;
    Side tail;
    Routine? follow;

    public void Say(ChatItem item)
    {
        if (queue.Count < LongestQueue) queue.Enqueue(item);
        if (shown == null) ShowNext();
    }

    /// <summary>Removes the bubble when the speaker has left.</summary>
    public void Reset()
    {
        queue.Clear();
        KillMotions();
        Finish();
    }

    protected override void OnCreate()
    {
        Touchable = false;
        Scale = default;
        Position = Position with { Z = -1 }; // in front of the gift
    }

    protected override void Draw(SKCanvas canvas)
    {
        var area = new SKRect(0, 0, Size.X, Size.Y);
        if (shown?.Type == EChatType.Emoji) Bubbles.Show(canvas, area, tail, shown.user.ShortName(), tailY);
        else if (shown != null) Bubbles.Say(canvas, area, tail, shown.message ?? "", tailY);
    }

    void ShowNext()
    {
        if (!queue.TryDequeue(out shown)) return;
        if (shown.Type == EChatType.Chat)
        {
            var size = Bubbles.SizeOf(shown.message ?? "");
            Open(new(size.Width, size.Height));
        }
        else if (int.TryParse(shown.message, out int emoji) && EmojiPictures.Find(emoji) is { } picture)
        {
            Open(new(EmojiWidth, EmojiHeight));
            AddEmoji(picture.Set, picture.Feeling);
        }
        else ShowNext();
    }

    void Open(Vector2 size)
    {
        Size = size;
        PutAt(placeFor(size));
        follow?.Stop();
        if (Awake) follow = Run(MakeRoom());
        new Timeline(this)
            .Append(ScaleTo(1, ShowAnimationDuration, Ease.BounceOut))
            .Wait(ChatDisplayTime)
            .Append(ScaleTo(0, HideAnimationDuration, Ease.BackIn))
            .Call(Finish)
            .Call(ShowNext);
    }

    // The player may bid while his message is still shown, and the bubble mustn't cover the bid.
    IEnumerator<Wait> MakeRoom()
    {
        for (var place = Place; shown != null;)
        {
            var next = placeFor(Size);
            if (next.Tail != tail) PutAt(next);
            else if (next.Place != place) MoveTo(next.Place.Offset, Aside);
            place = next.Place;
            yield return Wait.For(0.1);
        }
    }

    void PutAt((Side Tail, Place Place) place)
    {
        tail = place.Tail;
        Place = place.Place;
        Redraw();
    }

    void AddEmoji(EmojiSet set, Feeling feeling)
    {
        var emoji = Add(new Drawing(EmojiSize, EmojiSize, Draw), Place.Center(0, -12));
        emoji.Angles = new(0, 0, -Sway);
        emoji.SpinTo(new(0, 0, Sway), 0.5f, Ease.SineInOut).Repeat(Loop.BackAndForth).Pace(30);

        void Draw(SKCanvas canvas, SKRect area) => Emojis.Draw(canvas, set, feeling, area.MidX, area.MidY, EmojiSize);
    }

    void Finish()
    {
        shown = null;
        Clear();
        Scale = default;
    }
}
