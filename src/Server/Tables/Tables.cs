#pragma warning disable // A place for the tables that are being built.
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Every table of the server.</summary>
sealed class Tables(Loop loop, People people, ServerOptions options)
{
    public void Enter(Person person, Room room, int request) =>
        person.Refuse(request, room.Refuses(person.Account, room.Bet, false) is not Refusal.None and var why ? why : Refusal.TableFull);
    public void Handle(Person person, Request request) { }
    public void Dropped(Person person) { }
    public bool IsPlaying(Person person) => false;
    public void Returned(Person person) { }
    public IEnumerable<Protocol.Table> Open(Room room) => [];
    public int Computers(Room room) => 0;
    public void Stop() { }
}

public sealed class Table
{
    internal void BalanceChanged(Person person) { }
    internal void ReplaceNextCard(Person person) { }
    internal void Finish(Person person, bool won) { }
}

static class Computer
{
    public static IReadOnlyList<Account> All { get; } = [];
}

static class Mode
{
    public static int[][] GameEndScores { get; } = [[-21, -3], [3, 21], [3, 21], [-50, -10], [10, 50], [15, 50]];
    public static int[] DefaultGameEnds { get; } = [-21, 21, 25, -7, 7, 7];
}
