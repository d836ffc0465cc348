using Quellin.Game;

namespace Quellin.Player;

/// <summary>Somebody on a bare socket, whom the player of the real game comes to watch.</summary>
sealed class Friend(World world, Guest guest, Random dice)
{
    const int Latest = 120; // seconds: the watcher comes before the game, in its bids or in its tricks

    double? visit;

    public long User => guest.User;

    public static async Task<Friend> SitDown(World world, House house, Options options)
    {
        var guest = new Guest(house, Mode.All.First(mode => mode.Name == options.Mode), "friend", options.Seed);
        await guest.Enter();
        world.Count(() => guest.Traffic);
        await guest.AskForTable();
        return new(world, guest, new(options.Seed));
    }

    /// <summary>The next step on the watcher's way to the friend's table.</summary>
    public void Visit(Client client)
    {
        if (!client.Dismiss() || client.TryPress("Play as guest") || client.Find<FancyLobbyView>() == null) return;
        visit ??= world.Now + 1 + dice.Next(Latest);
        if (world.Now < visit) return;
        visit = null;
        world.Server.Do($"friends {client.UserId} {User}");
        client.Get<JoinFriendRequestSignal>().Dispatch($"{User}");
    }

    /// <param name="waits">The watcher is still looking at the table as it stands.</param>
    public async Task Play(bool waits)
    {
        bool wasAsked = guest.IsAsked;
        await guest.CatchUp();
        if (wasAsked && guest.IsAsked && !waits) await guest.Decide();
    }
}
