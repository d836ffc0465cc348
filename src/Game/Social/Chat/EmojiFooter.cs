using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>All sets of emoji, the player's own ones first.</summary>
public sealed class EmojiFooter : Node
{
    const float CellWidth = 92, Step = 100;

    readonly IEmojiService emojis;
    readonly SelectedEmojiSet selected;
    readonly EmojiSetClickedSignal clicked;
    readonly List<EmojiFooterCell> cells = [];

    public EmojiFooter(IEmojiService emojis, SelectedEmojiSet selected, EmojiSetClickedSignal clicked, EmojiSetUpdatedSignal updated)
    {
        this.emojis = emojis;
        this.selected = selected;
        this.clicked = clicked;
        Size = new(3 * Step + CellWidth, CellWidth);
        this.Listen(clicked, Mark);
        this.Listen(updated, _ => Reposition());
    }

    /// <returns>The set that was open last, or a new one. Null if there are no sets.</returns>
    public EmojiModel? Choose()
    {
        var sets = emojis.SortedEmojiSets;
        foreach (var cell in cells) cell.Destroy();
        cells.Clear();
        for (int i = 0; i < sets.Count; i++) cells.Add(Add(new EmojiFooterCell(sets[i], clicked.Dispatch, Lock), At(i)));
        if (selected.Id == null && emojis.NewCount > 0) selected.Id = sets.FirstOrDefault(set => set.IsNew())?.Id;
        emojis.MarkEmojisShown();
        var chosen = sets.FirstOrDefault(set => set.Id == selected.Id) ?? (sets.Count > 0 ? sets[0] : null);
        if (chosen == null) return null;
        Mark(chosen); // the signal doesn't reach this panel when it opens for the first time
        clicked.Dispatch(chosen);
        return chosen;
    }

    static Place At(int index) => Place.TopLeft(index * Step, 0).ByEdge;

    void Mark(EmojiModel set)
    {
        selected.Id = set.Id;
        foreach (var cell in cells) cell.IsChosen = cell.Set.Id == set.Id;
    }

    // The player's own sets come first, so the order changes when he buys one or its time is over.
    void Reposition()
    {
        var sets = emojis.SortedEmojiSets.Select(set => set.Id).ToList();
        foreach (var cell in cells)
        {
            float place = sets.IndexOf(cell.Set.Id) * Step;
            if (Awake) cell.MoveXTo(place, 0.27f, Ease.QuadInOut);
            else cell.Position = cell.Position with { X = place };
            cell.Refresh();
        }
    }

    void Lock(EmojiModel set) => emojis.LockEmojiSet(set.Id);

    sealed class EmojiFooterCell : Node
    {
        readonly DrawnButton button;
        readonly Countdown time = new();

        /// <param name="expire">Called when the player's time with the set is over.</param>
        public EmojiFooterCell(EmojiModel set, Action<EmojiModel> click, Action<EmojiModel> expire)
        {
            Set = set;
            Size = new(CellWidth);
            button = Add(new DrawnButton(CellWidth, CellWidth, Draw, () => click(set)), Place.All());
            button.Name = $"{EmojiPictures.SetOf(set.Id)}";
            Add(time);
            time.Completed += () => expire(set);
            Refresh();
        }

        public EmojiModel Set { get; }
        public bool IsChosen { get; set { if (Set(ref field, value)) button.Redraw(); } }

        public void Refresh()
        {
            time.Start(Set.RemainingSeconds - 1); // the server ends it a moment later
            button.Redraw();
        }

        void Draw(SKCanvas canvas, SKRect area, Press press)
        {
            Surfaces.Well(canvas, area, 18, IsChosen ? Palette.Gold : Palette.Night.Fade(press == Press.Hover ? 0.4f : 0.7f));
            Emojis.Draw(canvas, EmojiPictures.SetOf(Set.Id), Feeling.Happy, area.MidX, area.MidY, 62);
            if (Set.IsNew()) Badges.Tag(canvas, area.MidX, area.Top + 2, "NEW", Palette.Leaf, SKColors.White);
            else if (!Set.IsFree && !Set.IsUnlocked()) DrawLock(canvas, area.Right - 16, area.Bottom - 16);
        }

        static void DrawLock(SKCanvas canvas, float x, float y)
        {
            Brush.Disc(canvas, x, y, 14, Palette.Slate, Palette.Dusk);
            Icons.Draw(canvas, Icon.Lock, x, y - 1, 16, Palette.Glow);
        }
    }
}

/// <summary>The set that the player has selected last. The next table opens with it.</summary>
public sealed class SelectedEmojiSet
{
    public int? Id { get; set; }
}
