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
        var accounts = new HashSet<(long Chips, long Cash, int Unread)> { client.Server.AccountOf(client.UserId) };
        var used = await PrintAll(client, ways); // once more, because these ways have read some letters
        accounts.Add(client.Server.AccountOf(client.UserId));
        client.Restart();
        await client.EnterLobby();
        accounts.Add(client.Server.AccountOf(client.UserId));
        var fresh = await PrintAll(client, ways);
        accounts.Add(client.Server.AccountOf(client.UserId));
        if (accounts.Count > 1) return []; // there was news in the meantime, such as a letter that has come with the start
        return Compare(used, fresh, pictures == null ? null : Path.Combine(pictures, $"{client.UserId}-{client.Time:0}"));
    }

    static async Task<Dictionary<Walk, ScreenPrint>> PrintAll(Client client, List<Walk> ways)
    {
        var prints = new Dictionary<Walk, ScreenPrint>();
        foreach (var way in ways)
        {
            client.Resize(1280, 720);
            if (await client.GoHome() && await way.Repeat()) prints[way] = await ScreenPrint.Take(client);
        }
        return prints;
    }

    static List<string> Compare(Dictionary<Walk, ScreenPrint> used, Dictionary<Walk, ScreenPrint> fresh, string? file)
    {
        var differences = new List<string>();
        foreach (var (way, print) in used)
        {
            string difference = fresh.TryGetValue(way, out var other) ? print.Compare(other) : "in a new game a button on this way is missing";
            if (difference == "") continue;
            differences.Add($"{way}: {difference}");
            if (file != null && other != null) Save($"{file}-{differences.Count}", print, other);
        }
        return differences;
    }

    static void Save(string file, ScreenPrint used, ScreenPrint fresh)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        foreach (var (kind, print) in new[] { ("used", used), ("new", fresh) })
        {
            using var output = File.Create($"{file}-{kind}.png");
            print.Picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(output);
        }
    }
}
