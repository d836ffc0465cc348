using SkiaSharp;

namespace Quellin.Rig;

/// <summary>
/// Whoever has played for a while must see the same as somebody who has just started the game. A difference comes from rows that are used again with
/// old contents, from drawings that weren't renewed, or from a signal that a view has missed.
/// </summary>
public static class UsedScreens
{
    const int LongestWay = 4;

    /// <summary>Opens some screens, starts the game again, and opens the same screens once more.</summary>
    /// <param name="pictures">The folder for two pictures of each screen that differs.</param>
    /// <returns>One text for each screen that differs.</returns>
    public static async Task<List<string>> Compare(Client client, Random dice, int count, string? pictures = null)
    {
        var ways = new List<Walk>();
        for (int i = 0; i < count; i++)
        {
            await client.GoHome();
            ways.Add(new(client));
            await ways[i].Wander(dice.Next(LongestWay + 1), dice);
        }
        var account = client.Server.AccountOf(client.UserId);
        var used = new List<(Walk Way, ScreenPrint Print)>(); // only now, because all letters on these ways are read now
        foreach (var way in ways)
            if (await Open(client, way)) used.Add((way, await ScreenPrint.Take(client)));

        client.Restart();
        await client.EnterLobby();

        var differences = new List<string>();
        foreach (var (way, print) in used)
        {
            if (!await Open(client, way))
            {
                differences.Add($"{way}: a new game has no such way, but shows {string.Join(" | ", client.Texts)}");
                continue;
            }
            var fresh = await ScreenPrint.Take(client);
            string difference = print.Compare(fresh);
            if (difference == "") continue;
            differences.Add($"{way}: {difference}");
            if (pictures != null) Save(Path.Combine(pictures, $"{client.UserId}-{client.Time:0}"), print, fresh);
        }
        bool hasNews = client.Server.AccountOf(client.UserId) != account; // such as a letter that has come with the start
        return hasNews ? [] : differences;
    }

    static async Task<bool> Open(Client client, Walk way)
    {
        client.Resize(1280, 720);
        return await client.GoHome() && await way.Repeat();
    }

    static void Save(string name, ScreenPrint used, ScreenPrint fresh)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(name)!);
        foreach (var (kind, print) in new[] { ("used", used), ("new", fresh) })
        {
            using var output = File.Create($"{name}-{kind}.png");
            print.Picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(output);
        }
    }
}
