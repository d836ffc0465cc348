/*
 * Open stores the chapters of a mode and selects the first tab; ShowPage then fills the scroll
 * view with the chapter of the selected tab. A chosen tab and a resize lead to ShowPage too. The
 * chapters have to match Titles in number and order, because the index of the tab picks the
 * chapter.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The chapters of the rules of one mode, a page each. Long pages can be scrolled.</summary>
sealed class RulesBook : Node
{
    const float TabHeight = 48, PageTop = 64, Margin = 12, Padding = 24;

    static readonly string[] Titles = ["Introduction", "Deal", "Bidding", "Play", "Scoring"];

    readonly TabBar tabs;
    readonly ScrollView view = new(default);
    string[] chapters = [];

    public RulesBook()
    {
        tabs = Add(new TabBar(Titles, _ => ShowPage()), Place.Top(0).ByEdge);
        Add(view, Place.Bottom(Margin).ByEdge);
    }

    /// <summary>Opens the first chapter.</summary>
    public void Open(string[] chapters)
    {
        this.chapters = chapters;
        tabs.Selected = 0;
        ShowPage();
    }

    protected override void OnResize()
    {
        tabs.Size = new(Size.X, TabHeight);
        // A height of 600 leaves 512, from 76 to 588: a margin inside the paper at both ends.
        view.Size = new(Size.X - 2 * Margin, Size.Y - PageTop - 2 * Margin);
        // The text is laid out for one width, so the page is built anew.
        ShowPage();
    }

    protected override void Draw(SKCanvas canvas) => Surfaces.Paper(canvas, new(0, PageTop, Size.X, Size.Y), 24);

    void ShowPage()
    {
        view.Content.Clear();
        // Before the first Open there is nothing to show.
        if (chapters.Length == 0) return;
        var page = view.Content.Add(new RulesText(chapters[tabs.Selected], view.Size.X - 2 * Padding), Place.Top(Padding).ByEdge);
        // The page ends with a gap of its own, so only the padding above it is added.
        view.Content.Size = new(view.Size.X, page.Size.Y + Padding);
        view.Offset = default;
    }
}
