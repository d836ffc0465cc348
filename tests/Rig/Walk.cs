using System.Text.RegularExpressions;
using Quellin.Controls;
using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Rig;

/// <summary>
/// A random way from the lobby to some screen. It only uses buttons that show something and change nothing, so that whoever takes it again arrives at
/// the same screen.
/// </summary>
public sealed partial class Walk(Client client)
{
    const double Pause = 1.5; // seconds until a screen has opened and is filled

    static readonly string[] Doors =
    [
        "Inbox", "Read", "Friends", "Edit", "FriendsListScrollerItem", "Invite friends", "Profile", "Settings", "How to play", "Next", "Shop",
        "Coins", "Cash", "Emoji", "Table colors", "Remaining cards", "Back", "Solo", "VIP", "All rooms", "TabBar"
    ];

    // These lead out of the lobby, or show what the player has chosen, written or fetched before.
    static readonly string[] OtherDoors =
    [
        "Play now", "Practice", "Tutorial", "Treasure Hunt", "Prizes", "Classic", "Create table", "Feedback", "Leaders", "GET 250", "Buy Chip", "€0.99",
        "Chat", "Last trick", "About this table", "Scoreboard", "Gift", "Invite", "Send feedback"
    ];

    readonly List<Step> steps = [];

    /// <summary>It may lead to any screen, even if it can't be repeated.</summary>
    public bool LeadsAnywhere { get; init; }

    /// <param name="Row">What stands beside the button in a list, where all have the same name.</param>
    /// <param name="Spot">Where it is pressed, from 0 (left) to 1.</param>
    sealed record Step(string Name, string Row, float Spot)
    {
        public override string ToString() => $"{Name}{(Spot == 0.5f ? "" : $" at {Spot}")}{(Row == "" ? "" : $" ({Row})")}";
    }

    public async Task Wander(int length, Random dice)
    {
        for (int i = 0; i < length; i++)
        {
            await client.Comes(() => FindDoors().Any());
            var doors = FindDoors().ToList();
            if (doors.Count == 0) return;
            var door = doors[dice.Next(doors.Count)];
            bool isInList = doors.Count(other => $"{other}" == $"{door}") > 1;
            steps.Add(new($"{door}", isInList ? ReadRow(door) : "", door is TabBar ? dice.Next(1, 10) / 10f : 0.5f));
            await Take(steps[^1]);
        }
    }

    /// <returns>False if a button isn't there this time.</returns>
    public async Task<bool> Repeat()
    {
        foreach (var step in steps)
            if (!await Take(step)) return false;
        return true;
    }

    public override string ToString() => steps.Count == 0 ? "lobby" : string.Join(" > ", steps);

    async Task<bool> Take(Step step)
    {
        bool opens = await client.Comes(() => FindDoor(step) is { } door && client.TryPress(door, new SKPoint(step.Spot * door.Size.X, door.Size.Y / 2)));
        await client.Run(Pause);
        if (client.Find<TurningCoin>() == null) return opens;
        await client.Comes(() => client.Find<TurningCoin>() == null);
        await client.Run(Pause);
        return opens;
    }

    // The last one, because of two letters with the same text the one that was read before is further below.
    Control? FindDoor(Step step) => FindDoors().LastOrDefault(door => $"{door}" == step.Name && (step.Row == "" || ReadRow(door) == step.Row));

    bool IsDoor(string name) => Doors.Contains(name) || (LeadsAnywhere && OtherDoors.Contains(name));

    IEnumerable<Control> FindDoors() =>
        client.All<Control>().Where(control => IsDoor($"{control}") && control.InUse && !control.IsArriving && client.Stage.At(control.Middle) == control);

    static string ReadRow(Control door)
    {
        Node row = door;
        while (row.Parent != null && !Client.ReadAll(row).Any(text => text != $"{door}")) row = row.Parent;
        return Age().Replace(string.Join(", ", Client.ReadAll(row).Distinct()), "");
    }

    [GeneratedRegex(@"Just now|\d+ (minute|hour)s? ago")]
    private static partial Regex Age();
}
