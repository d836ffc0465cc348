using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using SkiaSharp;

namespace Quellin.Rig;

/// <summary>What the player sees and clicks.</summary>
public sealed partial class Client
{
    /// <summary>The shape of the window: 16:9, or the value of the variable QUELLIN_SHAPE, such as 4:3.</summary>
    static float Width
    {
        get
        {
            string[] sides = (Environment.GetEnvironmentVariable("QUELLIN_SHAPE") ?? "16:9").Split(':');
            return MathF.Round(Stage.Height * float.Parse(sides[0], CultureInfo.InvariantCulture) / float.Parse(sides[1], CultureInfo.InvariantCulture));
        }
    }

    /// <summary>All visible texts, with those of popups at the end.</summary>
    public IEnumerable<string> Texts => ReadAll(Stage.Root);

    /// <summary>The visible texts of the open popup. Empty if there is none.</summary>
    public string Popup => Find<Popup>() is { } popup ? string.Join(" | ", ReadAll(popup)) : "";

    /// <summary>Whether this text is visible, on a label, a button or anything else.</summary>
    public bool Shows(string words) =>
        All<Node>().Any(node => WordsOf(node) == words) || All<Node>().Any(node => node.DrawnTexts().Contains(words));

    /// <summary>The first visible node of this type that fits.</summary>
    public T? Find<T>(Func<T, bool>? fits = null) where T : Node => All<T>().FirstOrDefault(fits ?? (_ => true));

    /// <summary>All visible nodes of this type.</summary>
    public IEnumerable<T> All<T>() where T : Node => Stage.Root.FindAll<T>(IsVisible);

    /// <summary>Whether a button with this text can be clicked.</summary>
    public bool Offers(string words) => Reach(words) != null;

    /// <summary>Clicks the button with this text.</summary>
    /// <exception cref="InvalidOperationException">There is no such button, or it is disabled or covered.</exception>
    public void Press(string words)
    {
        if (!TryPress(words)) throw new InvalidOperationException($"Nobody can press {words}: {string.Join(" | ", Texts)}");
    }

    /// <returns>False if there is no such button, or if it is covered.</returns>
    public bool TryPress(string words) => Reach(words) is { } button && TryPress(button);

    /// <summary>Clicks any node.</summary>
    /// <param name="spots">Points on the node to try, because some may be covered. By default its middle.</param>
    public bool TryPress(Node node, params ReadOnlySpan<SKPoint> spots)
    {
        foreach (var spot in spots.IsEmpty ? [new(node.Size.X / 2, node.Size.Y / 2)] : spots)
        {
            var point = node.IntoView(spot);
            if (node.IsArriving || Stage.At(point)?.IsBelow(node) != true || Stage.IsTooEarly(point)) continue;
            Frames.Act(() =>
            {
                Stage.Press(point);
                Stage.Release(point);
            });
            return true;
        }
        return false;
    }

    /// <summary>Clicks the button with this text as soon as possible.</summary>
    public Task Click(string words) => Until(() => TryPress(words));

    /// <summary>Clicks the text box with this placeholder as soon as possible, and types.</summary>
    public Task Fill(string hint, string text) => Until(() => TryFill(hint, text));

    public bool TryFill(string hint, string text)
    {
        var field = Find<TextField>(field => field.Placeholder == hint && field.InUse && !field.IsArriving && Stage.At(field.Middle)?.IsBelow(field) == true);
        if (field == null || !TryPress(field)) return false;
        Stage.Type(text);
        return true;
    }

    /// <summary>Saves the screen as name.png in the folder of the variable QUELLIN_PICTURES. Does nothing without it.</summary>
    public void Snapshot(string name)
    {
        if (Environment.GetEnvironmentVariable("QUELLIN_PICTURES") is not { Length: > 0 } pictures) return;
        Directory.CreateDirectory(pictures);
        Save(Path.Combine(pictures, $"{name}.png"));
    }

    public void Save(string file)
    {
        using var image = Draw();
        using var output = File.Create(file);
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(output);
    }

    /// <summary>Resizes the window. The size is in pixels.</summary>
    public void Resize(int width, int height) => Frames.Act(() =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        Stage.Draw(surface.Canvas, new(width, height));
    });

    public SKImage Draw()
    {
        var size = new SKSizeI((int)Stage.Window.X, (int)Stage.Window.Y);
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        Stage.Draw(surface.Canvas, size);
        return surface.Snapshot();
    }

    static bool IsVisible(Node node) => node.Awake && node.Alpha > 0;

    internal static IEnumerable<string> ReadAll(Node node) => node.FindAll<Node>(IsVisible).Prepend(node).SelectMany(ReadOne);

    internal static IEnumerable<string> ReadOne(Node node) => node.DrawnTexts().Prepend(WordsOf(node)).Distinct().Where(text => text != "");

    static string WordsOf(Node node) => node switch
    {
        PopupFrame popup => popup.Title,
        Label label => label.Plain,
        Button button => button.Text,
        Control control => control.Name,
        _ => ""
    };

    Control? Reach(string words) =>
        Find<Control>(control => WordsOf(control) == words && control.InUse && !control.IsArriving && Stage.At(control.Middle) == control);
}
