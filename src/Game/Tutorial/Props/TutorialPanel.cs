using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// A copy of one of the table's choice panels, whose buttons are pressed automatically. An example may replace its title.
/// </summary>
class TutorialPanel : Node
{
    const float Wide = 540, Edge = 22, Gap = 12;

    readonly Drawing example;
    string sentence = "";

    protected TutorialPanel(string title, float height)
    {
        AsOne = true;
        Size = new(Wide, height);
        Place = Place.Top(298) with { Pivot = new(0.5f, 1) };
        Add(new Label(title, Text.Heading, Palette.Paper), Place.Top(28));
        example = Add(new Drawing(Wide - 2 * Edge, 40, DrawExample) { Alpha = 0 }, Place.Top(28));
    }

    /// <summary>Shows an example in place of the title. It slides down.</summary>
    public Timeline RevealExample(string sentence)
    {
        ShowExample(sentence);
        example.Alpha = 0;
        float rest = example.Position.Y;
        example.Position += new System.Numerics.Vector3(0, 30, 0);
        return new Timeline(this).Append(example.FadeTo(1, 0.5f)).Join(example.MoveYTo(rest, 0.5f));
    }

    public Motion HideExample() => example.FadeTo(0, 0.5f);

    public void ShowExample(string sentence)
    {
        this.sentence = sentence;
        example.Alpha = 1;
        example.Redraw();
    }

    /// <summary>Adds one of several equally wide keys in a row.</summary>
    protected T AddInRow<T>(T key, int index, int count, float top, float height) where T : Node
    {
        float width = (Wide - 2 * Edge - Gap * (count - 1)) / count;
        key.Size = new(width, height);
        return Add(key, Place.TopLeft(Edge + index * (width + Gap), top).ByEdge);
    }

    protected override void Draw(SKCanvas canvas) => Surfaces.Glass(canvas, new(0, 0, Size.X, Size.Y), 26);

    void DrawExample(SKCanvas canvas, SKRect area)
    {
        Surfaces.Paper(canvas, area, 12);
        Prose.Center(canvas, sentence, area, Text.Label, Palette.Ink, Palette.Bronze);
    }
}
