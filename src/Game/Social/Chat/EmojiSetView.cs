/*
 * Shows the emoji of one set as buttons in two columns, with a price panel over them while the set
 * is locked. SetData rebuilds both for a set and applies its state at once; OnUpdated only changes
 * the state of the set on view, with a fade. Both end in Show, which reads the model field, so the
 * field must be set before. Buying only dispatches the set's id, and the view changes when an
 * update signal arrives.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One set of emoji. The player can send its emoji if he owns the set, and can buy it here otherwise.</summary>
public sealed class EmojiSetView : Node
{
    const float Faint = 0.35f, Unlocking = 0.27f, Locking = 0.369f;

    readonly IEmojiService emojis;
    readonly BuyEmojiSetRequestSignal buy;
    readonly CloseSocialPanelSignal close;
    readonly Label setName = new("", Text.Heading, Palette.Paper);
    readonly CashItemTimer remainingTime = new(letters: 18);
    readonly Node page = new() { Size = new(392, 528) };
    readonly Node buyPanel = new() { Size = new(320, 176), AsOne = true };
    EmojiModel? model;

    public EmojiSetView(IEmojiService emojis, BuyEmojiSetRequestSignal buy, CloseSocialPanelSignal close,
        EmojiSetClickedSignal clicked, EmojiSetUpdatedSignal updated)
    {
        this.emojis = emojis;
        this.buy = buy;
        this.close = close;
        Add(setName, Place.TopLeft(4, 22) with { Pivot = new(0, 0.5f) });
        Add(remainingTime, Place.TopRight(50, 22));
        Add(page, Place.Top(52).ByEdge);
        Add(buyPanel, Place.Top(316));
        this.Listen(clicked, SetData);
        this.Listen(updated, OnUpdated);
    }

    public void SetData(EmojiModel set)
    {
        model = set;
        setName.Text = $"{EmojiPictures.SetOf(set.Id)}";
        page.Clear();
        for (int i = 0; i < set.Emojis.Length; i++) AddEmoji(set.Emojis[i], i);
        buyPanel.Clear();
        buyPanel.Add(new Drawing(DrawLock), Place.All());
        string days = TextUtil.GetFormattedDays(set.TimeDays).ToUpperInvariant();
        buyPanel.Add(new Label($"UNLOCK FOR {days}", Text.Label, Palette.Paper), Place.Top(78));
        buyPanel.Add(PriceButton(set), Place.Bottom(46));
        Show(set.IsUnlocked(), seconds: 0);
    }

    void OnUpdated(EmojiModel set)
    {
        // Updates of other sets are ignored. Before the first SetData the model is null, so no id
        // matches and Show can't meet a null model.
        if (set.Id == model?.Id) Show(set.IsUnlocked(), set.IsUnlocked() ? Unlocking : Locking);
    }

    void Show(bool isUnlocked, float seconds)
    {
        remainingTime.Active = isUnlocked;
        if (isUnlocked) remainingTime.SetTime(model!.RemainingSeconds);
        page.Usable = isUnlocked;
        buyPanel.Touchable = !isUnlocked;
        Fade(page, isUnlocked ? 1 : Faint, seconds);
        Fade(buyPanel, isUnlocked ? 0 : 1, seconds);
    }

    Button PriceButton(EmojiModel set)
    {
        void Buy() => buy.Dispatch(set.Id);
        var button = set.IsFree ? new Button("FREE", Kind.Go, Buy) : new Button(Token.Cash, $"{set.Price}", Kind.Go, Buy);
        button.Size = new(200, 56);
        return button;
    }

    void AddEmoji(int emoji, int index)
    {
        // An emoji without a picture is skipped, but its index stays used, so its place in the
        // grid remains empty.
        if (EmojiPictures.Find(emoji) is not { } picture) return;
        var button = new DrawnButton(192, 126, Draw, () => Send(emoji)) { Name = $"{picture.Feeling}" };
        // Integer division gives the row: index 3 lands at x = 3 % 2 * 200 = 200 and y = 3 / 2 *
        // 134 = 134.
        page.Add(button, Place.TopLeft(index % 2 * 200, index / 2 * 134).ByEdge);

        void Draw(SKCanvas canvas, SKRect area, Press press)
        {
            bool isLit = press is Press.Hover or Press.Pressed;
            Surfaces.Veil(canvas, area, hover: isLit);
            Emojis.Draw(canvas, picture.Set, picture.Feeling, area.MidX, area.MidY, isLit ? 112 : 100);
        }
    }

    void Send(int emoji)
    {
        // Asks the service again at the click, since the set's time can run out while the page is
        // open.
        if (model == null || !emojis.IsSetUnlocked(model.Id)) return;
        emojis.SendEmoji(emoji);
        close.Dispatch();
    }

    static void DrawLock(SKCanvas canvas, SKRect area)
    {
        Surfaces.Glass(canvas, area, 20);
        Icons.Draw(canvas, Icon.Lock, area.MidX, area.Top + 36, 36, Palette.Glow);
    }

    static void Fade(Node node, float to, float seconds)
    {
        // Earlier motions end first, so that a fade still under way can't work against the new
        // value.
        node.KillMotions();
        if (seconds > 0 && node.Awake) node.FadeTo(to, seconds);
        else node.Alpha = to;
    }
}
