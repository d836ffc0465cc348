using Quellin.Game;

namespace Quellin.Player;

/// <summary>A player with only a socket, who is watched by the player of the real game.</summary>
sealed class Friend(World world, SocketPlayer player, Random dice)
{
    const int LatestVisit = 120; // seconds, so that the watcher arrives before the game, during the bids or during the tricks

    double? visit;

    public long User => player.User;

    public static async Task<Friend> SitDown(World world, TargetServer target, Options options)
    {
        var player = new SocketPlayer(target, Mode.All.First(mode => mode.Name == options.Mode), "friend", options.Seed);
        await player.Enter();
        world.Count(() => player.Traffic);
        await player.AskForTable();
        return new(world, player, new(options.Seed));
    }

    /// <summary>Takes the watcher one step closer to the friend's table.</summary>
    public void Visit(Client client)
    {
        if (!client.Dismiss() || client.TryPress("Play as guest") || client.Find<FancyLobbyView>() == null) return;
        visit ??= world.Now + 1 + dice.Next(LatestVisit);
        if (world.Now < visit) return;
        visit = null;
        world.Server.Do($"friends {client.UserId} {User}");
        client.Get<JoinFriendRequestSignal>().Dispatch($"{User}");
    }

    /// <param name="waits">The screen of the watcher is still catching up.</param>
    public async Task Play(bool waits)
    {
        bool wasAsked = player.IsAsked;
        await player.ReceiveAvailable();
        if (wasAsked && player.IsAsked && !waits) await player.Decide();
    }
}
