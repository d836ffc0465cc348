/*
 * The constructor builds the page from top to bottom: it cuts the text into parts, makes a label
 * of a paragraph or a Row of each line of a list, and Put places the node below the previous one.
 * The final position becomes the height, which RulesBook needs for scrolling. For another width a
 * new page has to be made.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A page of <see cref="RulesStrings"/>. Its height depends on the text.</summary>
sealed class RulesText : Node
{
    const float Gap = 18, RowGap = 8, Padding = 17, SignPlace = 34, NamePlace = 66, WordsPlace = 190;

    /// <summary>
    /// The order is the numbering of the signs in RulesStrings, for rows and sprite tags alike.
    /// Moving an entry changes the pictures in the texts.
    /// </summary>
    static readonly Sign[] Pictures =
    [
        .. new[] { Icon.Uptown, Icon.Downtown, Icon.NoTrump }.Select(rule => Signs.Of(rule, Choices.Ink(rule))),
        Signs.Of(Icon.Hearts, Palette.Hearts), Signs.Of(Icon.Spades, Palette.Spades),
        Signs.Of(Icon.Diamonds, Palette.Diamonds), Signs.Of(Icon.Clubs, Palette.Clubs),
        Signs.Of(Icon.Forward, Palette.Clay), Signs.Of(Icon.Star, Palette.Bronze)
    ];

    public RulesText(string text, float width)
    {
        float end = 0;
        foreach (string part in text.Split("\n\n"))
        {
            if (part.Contains('|')) foreach (string line in part.Split('\n')) Put(new Row(line.Split('|'), width), RowGap);
            else Put(Write(part.Replace('\n', ' '), Text.Message, width), 0);
            // After the last row of a list this adds to the gap of the row: 8 + 18 = 26.
            end += Gap;
        }
        Size = new(width, end);

        void Put(Node node, float gap)
        {
            Add(node, Place.TopLeft(0, end).ByEdge);
            end += node.Size.Y + gap;
        }
    }

    static Label Write(string words, TextStyle style, float width)
    {
        // The signs are set before Show, so that they are there for the sprite tags in the words.
        var label = new Label("", style, width: width) { Signs = Pictures };
        label.Show(words);
        return label;
    }

    /// <summary>A row of a list: a sign, its name and its meaning.</summary>
    sealed class Row : Node
    {
        readonly string[] parts;

        public Row(string[] parts, float width)
        {
            this.parts = parts;
            var words = Add(Write(parts[2], Text.Body, width - WordsPlace - Padding), Place.Left(WordsPlace).ByEdge);
            // Words with a height of 40 make a row of 40 + 2 × 17 = 74.
            Size = new(width, words.Size.Y + 2 * Padding);
        }

        protected override void Draw(SKCanvas canvas)
        {
            Surfaces.Plate(canvas, new(0, 0, Size.X, Size.Y));
            // The first character is the digit of the sign: '3' - '0' is 3, hearts. A sign outside
            // 0 to 8 would throw.
            Pictures[parts[0][0] - '0'](canvas, Brush.Around(SignPlace, Size.Y / 2, 16));
            Text.Draw(canvas, parts[1], NamePlace, Size.Y / 2, Text.Label with { Size = 20 }, Palette.Ink);
        }
    }
}
