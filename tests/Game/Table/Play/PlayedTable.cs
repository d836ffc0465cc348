using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>A player at a table of the real server. The test reads the screen and uses the pointer.</summary>
sealed class PlayedTable(World world, Client game) : IAsyncDisposable
{
    readonly TablePlayer player = new(game, new(1)) { IsBold = false };

    public Client Game => game;
    public GameModel Model => game.Get<GameModel>();
    public GameScreen Screen => game.Find<GameScreen>()!;

    /// <summary>Makes the player outbid the others instead of passing.</summary>
    public bool IsBold { set => player.IsBold = value; }

    /// <summary>The cards in the player's hand, from left to right.</summary>
    public int[] Held => [.. game.Get<HandModel>().cards.OfType<Card>().Select(card => card.model.Index)];

    /// <summary>
    /// The state of the game on the screen: the player's cards, the current trick, each seat's tricks, the trump, the open question, the bid on
    /// the score sheet, and whether the dealer's token is visible.
    /// </summary>
    public string Seen
    {
        get
        {
            var pile = game.Find<TableCards>()!.Pile.Children.OfType<Card>().Select(card => card.model.Index).Order();
            var tricks = game.Find<PlayerViewManager>()!.playerViews.Select(seat => seat.profileController.TurnWins);
            string? question = game.Find<ChoicePanel>(panel => panel.IsOpen)?.GetType().Name;
            var header = game.Find<HeaderScoreController>()!.Find<TrumpSign>()!;
            var sheet = Model.currentRoundResult!;
            string bid = sheet.bidOwnerPosition < 0 ? "no bid" : $"{sheet.bidAmount} by {sheet.bidOwnerPosition}";
            bool isDealerShown = game.Find<DealerToken>()!.Children[0].Alpha > 0;
            return $"{Text(Held)} | {Text(pile)} | {Text(tricks)} | {header.Trump} {header.Rule} | {question} | {bid} | {isDealerShown}";

            static string Text(IEnumerable<int> numbers) => string.Join(' ', numbers);
        }
    }

    string Uid => game.Get<UserModel>().user.uid!;

    /// <param name="room">1: partners. 6: no partners. 15: no bids.</param>
    public static async Task<PlayedTable> Join(int room = 1)
    {
        var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await player.EnterTable(room);
        return new(world, player);
    }

    /// <summary>Adds a spectator who follows this player.</summary>
    public async Task<PlayedTable> LetWatch()
    {
        var watcher = new PlayedTable(world, await world.SignedIn());
        world.Server.Do($"friends {watcher.Game.UserId} {game.UserId}");
        watcher.Game.Get<JoinFriendRequestSignal>().Dispatch(Uid);
        await PlayUntil(() => watcher.Game.Scene == QuellinScenes.GameScene);
        return watcher;
    }

    /// <summary>Takes the first seat that is free or has a computer player.</summary>
    public void Sit() => player.TakeSeat();

    /// <summary>Opens the list of players who can be invited, as soon as the scene transition is over.</summary>
    public Task Invite() => game.Until(() =>
    {
        if (game.Find<DrawnButton>(button => button.Name == "Invite") is { } seat) game.TryPress(seat);
        return game.Shows("Invite players");
    });

    /// <summary>Answers the table's questions until the condition is true.</summary>
    public async Task PlayUntil(Func<bool> condition, double seconds = 3600)
    {
        double end = game.Stage.Time + seconds;
        for (; !condition(); await game.Run(0.25))
        {
            Assert.True(game.Stage.Time < end, $"It didn't come true. The table is in {Model.GameState}.");
            Answer();
        }
    }

    public bool Asks<T>() where T : ChoicePanel => game.Find<T>(panel => panel.IsOpen) != null;

    /// <summary>Answers the table's current question, if there is one.</summary>
    public void Answer() => player.Act();

    /// <summary>Puts the player's computer to sleep.</summary>
    public async Task Sleep(double seconds)
    {
        game.Stage.Pause();
        await game.Run(seconds);
        game.Stage.Resume();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();
}
