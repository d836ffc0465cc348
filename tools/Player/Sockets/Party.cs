using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>One table and those who come to it from outside.</summary>
sealed class Party : IDisposable
{
    readonly bool hasWitness, hasLatecomer;
    readonly Album? album;
    readonly Guest[] guests;

    public Party(House house, Mode mode, Options options, int number)
    {
        (hasWitness, hasLatecomer) = (options.Has("drop") && !mode.IsPractice, options.Has("watch")); // Nobody can watch a practice.
        int persons = hasWitness ? 2 : options.Number("players", 1);
        album = persons > 1 ? new() : null;
        guests = [.. Enumerable.Range(0, persons).Select(person => new Guest(house, mode, $"table {number} player {person}", options.Seed + person, album)
        {
            IsSilent = options.Has("silent"),
            HasBadLine = options.Has("drop") && person == 0,
        })];
    }

    public IReadOnlyList<Guest> Guests => guests;

    /// <summary>Who hears everything.</summary>
    public Guest Clerk => hasWitness ? guests[^1] : guests[0];

    public bool HasFailed { get; private set; }
    public string Digest { get; private set; } = "";
    public int Snapshots => album?.Snapshots ?? 0;
    public int SnapshotDifferences => album?.Differences.Count() ?? 0;

    /// <summary>Brings everybody to the table. The game waits for the first decision.</summary>
    public Task Gather() => Guard(Come());

    public async Task Play(Func<Guest, bool> isEnough)
    {
        await Task.WhenAll(guests.Select(guest => Guard(Play(guest, () => isEnough(guest) || hasWitness && isEnough(Clerk)))));
        if (!HasFailed) Digest = Clerk.Digest;
        foreach (var guest in guests) await Guard(guest.Leave());
        if (album?.Differences.FirstOrDefault() is { } snapshot) Console.Error.WriteLine($"Nobody has seen the table like this: {snapshot}");
    }

    public void Dispose()
    {
        foreach (var guest in guests) guest.Dispose();
    }

    async Task Come()
    {
        foreach (var guest in guests) await guest.Enter();
        await guests[0].Open();
        for (int person = 1; person < guests.Length; person++)
        {
            await guests[person].Watch(guests[0]);
            if (!hasWitness && !(hasLatecomer && person == guests.Length - 1)) await guests[person].Sit(guests[0], person);
        }
    }

    async Task Play(Guest guest, Func<bool> isEnough)
    {
        if (hasLatecomer && guest == guests[^1])
        {
            var time = Stopwatch.StartNew();
            await guest.Play(() => guest.Games > 0);
            await guest.Sit(guests[0], guests.Length - 1);
            Console.WriteLine($"A watcher took a seat after {time.Elapsed.TotalSeconds:0} seconds without a word.");
        }
        await guest.Play(() => isEnough() && !guest.IsSilent);
        if (!guest.IsSilent) return;
        Complaint.Unless(guest.Leaving is LeaveType.INACTIVE);
        Console.WriteLine($"Who never decided had to leave after the game: {guest.Leaving}.");
    }

    // The first complaint ends the party: the others would wait in vain.
    async Task Guard(Task work)
    {
        try { await work; }
        catch (Exception error)
        {
            if (HasFailed) return;
            HasFailed = true;
            Console.Error.WriteLine(error is Complaint ? error.Message : error);
            Dispose();
        }
    }
}
