/*
 * Reduces a screen to texts and blurred colours, so that two visits to the same screen can be
 * compared. Take draws the screen several times with pauses between, and the constructor then
 * reads the nodes and keeps the lowest and highest colour of each cell over those looks. Compare
 * sets two such prints against each other, first by their texts and then by the cells whose colour
 * ranges lie apart. Both prints must come from pictures of the same size, as cells are matched by
 * their index.
 */
using System.Text.RegularExpressions;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using SkiaSharp;

namespace Quellin.Rig;

/// <summary>Everything that can be read or seen on a screen at rest. What moves or counts by itself is left out.</summary>
public sealed partial class ScreenPrint
{
    const int Cell = 8, FewestCells = 3; // pixels; how many must differ
    const int Tolerance = 8;             // of each colour
    const int Looks = 5;
    const int FramesToSharpen = 8;       // after a motion
    const double BetweenLooks = 0.35;    // seconds

    const string Change = "#"; // stands for a text that changes by itself

    /// <summary>
    /// Matched as parts of a node's name, which holds its type and its text. The area of such a
    /// node is ignored in pictures.
    /// </summary>
    static readonly string[] Moving = [Change, "Play now", nameof(LobbyAdsController), "SaleTag"];

    readonly List<string> lines = [];
    readonly List<(SKRect Area, string Name)> nodes = [];
    readonly int columns;
    /// <summary>
    /// Four bytes per cell, row by row. Only the first three are compared.
    /// </summary>
    readonly byte[] lowest, highest; // the colours of each cell in all looks

    ScreenPrint(Client client, List<SKBitmap> looks, SKImage picture)
    {
        foreach (var node in client.All<Node>()) Read(node);
        columns = looks[0].Width;
        lowest = Merge(looks, Math.Min);
        highest = Merge(looks, Math.Max);
        Picture = picture;
    }

    public SKImage Picture { get; }

    /// <summary>
    /// Pointer and focus are reset first, so that where earlier steps left them doesn't show. Five
    /// looks with four pauses span about 1.4 seconds.
    /// </summary>
    public static async Task<ScreenPrint> Take(Client client)
    {
        client.Stage.Move(new(0, 0));
        client.Stage.Focus = null;
        for (int i = 0; i < FramesToSharpen; i++) client.Draw().Dispose();
        var looks = new List<SKBitmap>();
        while (true)
        {
            var picture = client.Draw();
            looks.Add(Shrink(picture));
            // The last picture stays open because the print keeps it; the earlier ones are
            // disposed.
            if (looks.Count == Looks) return new(client, looks, picture);
            picture.Dispose();
            await client.Run(BetweenLooks);
        }
    }

    /// <returns>What differs, or an empty text. Pictures are only compared if the texts agree.</returns>
    public string Compare(ScreenPrint fresh)
    {
        // Repeated texts count: A, A, B against A, B, C leaves A here and C there.
        string[] here = Without(lines, fresh.lines), there = Without(fresh.lines, lines);
        if (here.Length + there.Length > 0) return $"after use there is [{string.Join("], [", here)}] instead of [{string.Join("], [", there)}]";
        // Cells are counted per node name, so one or two differing cells under a name are ignored.
        var places = FindDifferentCells(fresh).CountBy(FindNode).Where(place => place.Value >= FewestCells).Select(place => place.Key);
        return string.Join(", ", places) is { Length: > 0 } names ? $"after use these look different: {names}" : "";
    }

    void Read(Node node)
    {
        // "Lobby | 1,204 Players" becomes "Lobby | #", so the steady part is still compared.
        string text = Changing().Replace(string.Join(" | ", Client.ReadOne(node)), Change);
        string name = $"{node.GetType().Name} \"{text}\"";
        var corner = node.IntoView(default);
        var end = node.IntoView(new(node.Size.X, node.Size.Y));
        // Added even if the text is left out below, because the areas are needed to mask and to
        // name differing cells.
        nodes.Add((new(corner.X, corner.Y, end.X, end.Y), name));
        bool comesLater = name.StartsWith("SaleTag", StringComparison.Ordinal); // some seconds after the lobby
        // A control counts even without a text, since its type and whether it is disabled can
        // differ.
        bool canBeRead = text is not ("" or Change) || node is Control;
        if (canBeRead && !comesLater) lines.Add(node.InUse ? name : $"{name}, disabled");
    }

    IEnumerable<SKPoint> FindDifferentCells(ScreenPrint fresh)
    {
        // From both prints, since something may move in only one of them.
        var moving = nodes.Concat(fresh.nodes).Where(node => Array.Exists(Moving, node.Name.Contains)).ToList();
        for (int i = 0; i < lowest.Length; i += 4)
        {
            // The ranges must be more than 8 apart: 100 to 120 differs from 129 to 140, but not
            // from 128 to 140.
            bool differs = Enumerable.Range(i, 3).Any(k => lowest[k] > fresh.highest[k] + Tolerance || fresh.lowest[k] > highest[k] + Tolerance);
            // With 160 columns, i = 1292 is cell 323, in column 3 and row 2, so its middle is (28,
            // 20).
            var middle = new SKPoint((i / 4 % columns + 0.5f) * Cell, (i / 4 / columns + 0.5f) * Cell);
            // The margin of one cell also covers cells that a moving node only touches at its
            // edge.
            if (differs && !moving.Exists(node => SKRect.Inflate(node.Area, Cell, Cell).Contains(middle))) yield return middle;
        }
    }

    // The smallest one.
    string FindNode(SKPoint point) =>
        nodes.Where(node => node.Area.Contains(point)).OrderBy(node => node.Area.Width * node.Area.Height).Select(node => node.Name).First();

    static SKBitmap Shrink(SKImage picture)
    {
        var small = new SKBitmap(picture.Width / Cell, picture.Height / Cell);
        using var pixels = small.PeekPixels();
        // Writes straight into the memory of the small bitmap. The mipmaps let a cell blend all
        // its pixels instead of a few samples.
        picture.ScalePixels(pixels, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return small;
    }

    static byte[] Merge(List<SKBitmap> looks, Func<byte, byte, byte> choose) =>
        looks.Select(look => look.Bytes).Aggregate((one, other) => [.. one.Zip(other, choose)]);

    static string[] Without(List<string> lines, List<string> others)
    {
        // A copy, because each match is removed from it and can't be used twice.
        var left = others.ToList();
        return [.. lines.Where(line => !left.Remove(line))];
    }

    // Times, numbers of players, and the words on the card of the hunt, which alternate.
    [GeneratedRegex(@"^Enter$|^Ends in .*|[\d,.KM]+ Players?|\d+:\d\d(:\d\d)?|\d+d \d+h|Just now|\d+ (minute|hour)s? ago")]
    private static partial Regex Changing();
}
