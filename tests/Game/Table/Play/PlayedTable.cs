using Quellin.Controls;
using SkiaSharp;

namespace Quellin.Game.Tests;

/// <summary>A player at a table of the real server, who reads the screen and uses the pointer.</summary>
sealed class PlayedTable(World world, Client game) : IAsyncDisposable
{
    public Client Game => game;
    public GameModel Model => game.Get<GameModel>();
    public GameScreen Screen => game.Find<GameScreen>()!;

    /// <summary>Outbids the others instead of passing.</summary>
    public bool IsBold { get; set; }

    /// <summary>The cards in the player's hand, from left to right.</summary>
    public int[] Held => [.. game.Get<HandModel>().cards.OfType<Card>().Select(card => card.model.Index)];

    /// <summary>What the player sees of the game: his cards, the trick on the table, each seat's tricks, the trump and the question to him.</summary>
    public string Seen
    {
        get
        {
            var pile = game.Find<TableCards>()!.Pile.Children.OfType<Card>().Select(card => card.model.Index).Order();
            var tricks = game.Find<PlayerViewManager>()!.playerViews.Select(seat => seat.profileController.TurnWins);
            return $"{Text(Held.Order())} | {Text(pile)} | {Text(tricks)} | {Model.currentTrump} | {game.Find<ChoicePanel>(panel => panel.IsOpen)?.GetType().Name}";

            static string Text(IEnumerable<int> numbers) => string.Join(' ', numbers);
        }
    }

    string Uid => game.Get<UserModel>().user.uid!;

    /// <param name="room">1: partners. 6: everybody for himself. 15: no bids.</param>
    public static async Task<PlayedTable> Join(int room = 1)
    {
        var world = await World.Open(options => options with { Speed = 1 });
        var table = new PlayedTable(world, world.Join());
        await table.SignIn();
        table.Game.Get<JoinRoomRequestSignal>().Dispatch(room);
        if (room > 5)
        {
            await table.Game.Run(1);
            table.Game.Get<PlayNowRequestSignal>().Dispatch(GameStartTypeHTrack.PlayNow);
        }
        await table.Game.Until(() => table.Game.Scene == QuellinScenes.GameScene);
        return table;
    }

    /// <summary>Somebody else comes to watch this player.</summary>
    public async Task<PlayedTable> LetWatch()
    {
        var watcher = new PlayedTable(world, world.Join());
        await watcher.SignIn();
        world.Server.Do($"friends {watcher.Game.UserId} {game.UserId}");
        watcher.Game.Get<JoinFriendRequestSignal>().Dispatch(Uid);
        await PlayUntil(() => watcher.Game.Scene == QuellinScenes.GameScene);
        return watcher;
    }

    /// <summary>Takes the first seat that is free or has a computer player.</summary>
    public void Sit() => Tap(game.Find<DrawnButton>(button => button.Name == "Sit")!.Middle);

    /// <summary>Looks whom he could ask to a free seat, as soon as the curtain is open.</summary>
    public Task Invite() => game.Until(() =>
    {
        Tap(game.Find<DrawnButton>(button => button.Name == "Invite")!.Middle);
        return game.Shows("Invite players");
    });

    /// <summary>Answers whatever the table asks, until this is true.</summary>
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

    /// <summary>Does what the table asks of the player just now, if anything.</summary>
    public void Answer()
    {
        if (Press("COLLECT")) return; // a new level
        if (Model.GameState == FsmState.KITTY_CHOOSE_ME) Discard();
        else if (game.Find<AuctionPanel>(panel => panel.IsOpen) is { } auction) Bid(auction);
        else if (game.Find<ChoicePanel>(panel => panel.IsOpen) is { } choice) Choose(choice);
        else if (Model.GameState == FsmState.PLAY_TURN_ME) Throw();
    }

    /// <summary>The player's computer sleeps.</summary>
    public async Task Sleep(double seconds)
    {
        game.Stage.Pause();
        await game.Run(seconds);
        game.Stage.Resume();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    async Task SignIn()
    {
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
    }

    void Bid(AuctionPanel panel)
    {
        if (IsBold || !Press("Pass")) Choose(panel); // a dealer may have to
    }

    // The first and the last of all that can be chosen, and then the button.
    void Choose(ChoicePanel panel)
    {
        var keys = panel.Children.OfType<DrawnToggle>().Where(key => key.InUse).ToList();
        foreach (var key in keys.Take(1).Concat(keys.TakeLast(1))) Tap(key.Middle);
        Tap((panel.Children.OfType<Button>().LastOrDefault() ?? panel.Children.OfType<Control>().Last()).Middle);
    }

    void Discard()
    {
        if (!Press("Discard") && game.Get<HandModel>().cards.OfType<Card>().FirstOrDefault() is { } card) Tap(card);
    }

    void Throw()
    {
        var hand = game.Get<HandModel>();
        if (hand.cards.OfType<Card>().FirstOrDefault(card => hand.IsAllowedCard(card.model.Index)) is { } card) Tap(card);
    }

    bool Press(string words)
    {
        if (game.Find<Button>(button => button.Text == words && button.InUse) is not { } found) return false;
        Tap(found.Middle);
        return true;
    }

    // Its neighbours leave only the left edge free.
    void Tap(Card card) => Tap(card.IntoView(new(14, 50)));

    void Tap(SKPoint point)
    {
        game.Stage.Press(point);
        game.Stage.Release(point);
    }
}
