using Quellin.Controls;
using SkiaSharp;

namespace Quellin.Game.Tests;

/// <summary>A player at a table of the real server, who reads the screen and uses the pointer.</summary>
sealed class PlayedTable(LiveGame game) : IAsyncDisposable
{
    public LiveGame Game => game;
    public GameModel Model => game.Get<GameModel>();
    public GameScreen Screen => game.Find<GameScreen>()!;

    /// <param name="room">1: partners. 6: everybody for himself. 15: no bids.</param>
    public static async Task<PlayedTable> Join(int room)
    {
        var game = await LiveGame.Open(options => options with { Speed = 1 });
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        game.Get<JoinRoomRequestSignal>().Dispatch(room);
        if (room > 5)
        {
            await game.Run(1);
            game.Get<PlayNowRequestSignal>().Dispatch(GameStartTypeHTrack.PlayNow);
        }
        await game.Until(() => game.Scene == QuellinScenes.GameScene);
        return new(game);
    }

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

    public ValueTask DisposeAsync() => game.DisposeAsync();

    void Answer()
    {
        if (game.Find<AuctionPanel>(panel => panel.IsOpen) is { } auction) Bid(auction);
        else if (game.Find<ChoicePanel>(panel => panel.IsOpen) is { } choice) Choose(choice);
        else if (Model.GameState == FsmState.KITTY_CHOOSE_ME) Discard();
        else if (Model.GameState == FsmState.PLAY_TURN_ME) Throw();
    }

    void Bid(AuctionPanel panel)
    {
        if (Usable("Pass")) return;
        Tap(panel.Find<DrawnToggle>()!);
        foreach (var key in panel.Children.OfType<DrawnToggle>().Reverse()) Tap(key);
        panel.Children.OfType<Button>().Last().Clicked += () => { };
        Tap(panel.Children.OfType<Button>().Last());
    }

    bool Usable(string words)
    {
        if (game.Find<Button>(button => button.Text == words && button.InUse) is not { } found) return false;
        Tap(found);
        return true;
    }

    void Choose(ChoicePanel panel)
    {
        foreach (var key in panel.Children.OfType<Control>().Reverse()) Tap(key);
        foreach (var key in panel.Children.OfType<Button>()) Tap(key);
    }

    void Discard()
    {
        if (Usable("Discard")) return;
        if (game.Get<HandModel>().cards.OfType<Card>().FirstOrDefault() is { } card) TapCard(card);
    }

    void Throw()
    {
        var model = game.Get<HandModel>();
        if (model.cards.OfType<Card>().FirstOrDefault(card => model.IsAllowedCard(card.model.Index)) is { } card) TapCard(card);
    }

    void TapCard(Card card) => Tap(card.IntoView(new(14, 50)));

    void Tap(Node node) => Tap(node.Middle);

    void Tap(SKPoint point)
    {
        game.Stage.Press(point);
        game.Stage.Release(point);
    }
}
