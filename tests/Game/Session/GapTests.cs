/*
 * Runs test clients against a test server that takes its faults as text commands, and lets a press
 * or request fall into the time between the loss of the connection and the next login. The usual
 * order is to sign in, bring the player to the right place, order the cut, run 0.2 seconds so that
 * the client is in the gap, act, and then wait for a state of the screen, a model or the server's
 * account. The inbox tests share AcceptInGap and OpenNotifications. The last two tests do without
 * a cut: one has a seat refused, the other puts the server into maintenance.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>What a player does while the connection is interrupted, and what has become of it when the game has reconnected.</summary>
public class GapTests
{
    const string NoAnswer = "The server didn't answer. Please try again.";

    /// <summary>
    /// The first case has a gap but no delay. In the second the connection is lost as well, and
    /// with six seconds for the login and six for the answer the press has to wait about twelve
    /// seconds without a complaint.
    /// </summary>
    [Theory]
    [InlineData("cut 2", "delay 0")]
    [InlineData("cut 0", "delay 6000")] // the next login and the answer take six seconds each
    public async Task Play_now_leads_to_a_table_without_an_error(string fault, string speed)
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.AllowErrors();
        bool isDisturbed = false;
        // The delay is ordered before the cut, so that it already holds for the login that follows
        // the cut.
        world.Server.Do(speed);
        world.Server.Do(fault);
        await game.Run(0.2);
        game.Press("Play now");
        // The message is looked for during the whole wait, because one that came and went before
        // the scene changed would escape a single check at the end.
        await game.Until(() =>
        {
            isDisturbed |= game.Shows(NoAnswer);
            return game.Scene == QuellinScenes.GameScene;
        });
        Assert.False(isDisturbed);
    }

    [Fact]
    public async Task A_player_who_has_lost_his_room_can_use_the_lobby_at_once()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.AllowErrors();
        game.ChooseRoom("Solo");
        await game.Until(() => game.Get<GameModel>().Room != null);
        // The player has his room by now, and the cut takes it away. Without the wait above, the
        // later wait for a null Room could end before he ever had one.
        await game.Run(1);
        world.Server.Do("cut 1");
        await game.Run(0.2);
        game.Press("Play now");
        await game.Until(() => game.Get<GameModel>().Room == null);
        await game.Run(1);
        // A TurningCoin that is still there would mean that the lobby goes on waiting for the
        // press made in the gap.
        Assert.Null(game.Find<TurningCoin>());
    }

    [Fact]
    public async Task A_seat_chosen_in_the_lobby_is_dropped_with_a_message()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.AllowErrors();
        game.ChooseRoom("Solo");
        await game.Until(() => game.Offers("Sit"));
        world.Server.Do("cut 1");
        await game.Run(0.2);
        game.Press("Sit");
        // The message has to come first. Straight after the press, TableOf would be null even if
        // the request were still on its way to the server.
        await game.Until(() => game.Shows(NoAnswer));
        Assert.Null(world.Server.TableOf(game.UserId));
    }

    [Fact]
    public async Task A_friend_request_is_accepted_after_the_gap_without_an_error()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        ben.AllowErrors();
        ben.Get<INetworkService>().Send(new AddFriendRequest(ada.UserId));
        await ada.Run(1);
        // A friend request also offers an Accept outside the inbox. It is cleared away so that
        // AcceptInGap presses the one in the inbox.
        ada.Get<INotificationService>().ClearNotifications();
        await AcceptInGap(ada);
        // This is checked half a second after the press, while the request may still be waiting.
        // The friend is awaited only afterwards, which shows that the request was kept and sent
        // later.
        Assert.False(ada.Shows(QuellinConstants.ErrorText));
        await ada.Until(() => ada.Get<UserModel>().friends.Count == 1);
    }

    [Fact]
    public async Task Coins_that_could_not_be_accepted_are_offered_again()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        world.Server.Do($"crowd {game.UserId} 1");
        world.Server.Do($"coins {game.UserId}");
        await game.Run(1);
        // The account is read when the coins have been sent but not accepted. If it holds 1000
        // chips here, the test ends at exactly 1100, so the coins are credited by the second
        // Accept and not by the one in the gap.
        long chips = world.Server.AccountOf(game.UserId).Chips;
        await AcceptInGap(game);
        Assert.True(game.Shows(QuellinConstants.ErrorText));
        await game.Click("Accept");
        await game.Until(() => world.Server.AccountOf(game.UserId).Chips == chips + 100);
    }

    [Fact]
    public async Task Coins_are_not_offered_again_if_only_the_answer_was_lost()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        world.Server.Do($"crowd {game.UserId} 2");
        world.Server.Do($"coins {game.UserId}");
        await game.Run(1);
        await OpenNotifications(game);
        // The first Accept is undisturbed and gets five seconds to finish. Only then is the fault
        // ordered, so it meets the second Accept.
        game.Press("Accept");
        await game.Run(5);
        // Here the request reaches the server and just its answer is lost, so the client reports
        // an error for something that has been done.
        game.Server.Do("http accept_coins lost");
        await game.Click("Accept");
        await game.Until(() => game.Shows(QuellinConstants.ErrorText));
        await game.Run(5);
        // Nothing may be left to accept: the first coins were taken normally, and the second ones
        // are already booked although the player saw an error.
        Assert.False(game.Offers("Accept"));
    }

    /// <summary>
    /// Expects something acceptable in the inbox and returns half a second after the press without
    /// judging the result, because a friend request and coins end differently.
    /// </summary>
    static async Task AcceptInGap(Client game)
    {
        await OpenNotifications(game);
        game.Server.Do("cut 2");
        await game.Run(0.2);
        game.Press("Accept");
        await game.Run(0.5);
    }

    static async Task OpenNotifications(Client game)
    {
        game.AllowErrors();
        await game.Click("Inbox");
        await game.Run(1);
        // The tab bar exists only when the inbox is open, hence the second of waiting before it.
        // The wait below doesn't end until this tab has something to accept.
        game.Find<TabBar>()!.Selected = 1;
        await game.Until(() => game.Offers("Accept"));
    }

    [Fact]
    public async Task At_a_table_a_gift_is_dropped_with_a_message_but_a_sentence_arrives()
    {
        await using var world = await World.Open(options => options with { Speed = 0.2 }); // no bid comes in between
        var game = await world.SignedIn();
        game.AllowErrors();
        await game.EnterTable();
        await game.Until(() => game.Get<GameModel>().isGameInProgress);
        long chips = world.Server.AccountOf(game.UserId).Chips;
        world.Server.Do("cut 1");
        await game.Run(0.2);
        game.Get<SendGiftRequestSignal>().Dispatch(game.Get<GiftsModel>().Gifts![0]!.Id, (short)game.Get<GameModel>().MyPosition);
        game.Get<INetworkService>().Send(new ChatRequest("Hello"));
        // The sentence was sent after the gift. When it has arrived, the gift has had its turn
        // too, and the message and the unchanged chips can be checked.
        await game.Until(() => game.Get<GameModel>().chatItemList.Count > 0);
        Assert.True(game.Shows(NoAnswer));
        Assert.Equal(chips, world.Server.AccountOf(game.UserId).Chips);
    }

    [Fact]
    public async Task A_card_that_was_laid_aside_is_in_the_hand_again()
    {
        await using var table = await PlayedTable.Join();
        var game = table.Game;
        game.AllowErrors();
        table.IsBold = true;
        game.Server.Do("limit 300"); // the server doesn't choose for the player
        await table.PlayUntil(() => table.Asks<KittyPanel>());
        await game.Run(2);
        string before = table.Seen;
        game.Server.Do("cut 1");
        await game.Run(0.2);
        table.Answer();
        // The answer shows on the screen before the server has confirmed it. Without this check
        // the comparison below would also succeed if the card had never moved.
        Assert.NotEqual(before, table.Seen);
        await game.Until(() => game.Shows(NoAnswer));
        await game.Run(2);
        Assert.Equal(before, table.Seen);
        // Asks the server for the state of the game, to make sure that the hand restored by the
        // client is also the one the server knows.
        game.Get<GameDataUpdateRequestSignal>().Dispatch();
        await game.Run(1);
        Assert.Equal(before, table.Seen);
    }

    [Fact]
    public async Task A_refused_seat_can_be_asked_for_again_at_once()
    {
        await using var table = await PlayedTable.Join();
        var watcher = await table.LetWatch();
        await watcher.Game.Until(() => watcher.Game.Find<DrawnButton>(button => button.Name == "Sit") != null);
        await watcher.Game.Run(2);
        // The second round is the real test: Sit works again only if the first refusal has ended
        // the waiting. The refusal is ordered anew for each round.
        for (int i = 0; i < 2; i++)
        {
            watcher.Game.Server.Do("refuse 42 4");
            watcher.Sit();
            await watcher.Game.Run(0.4);
        }
        await watcher.Game.Run(1);
        Assert.Null(watcher.Game.Find<TurningCoin>());
    }

    [Fact]
    public async Task After_a_server_update_a_signed_out_player_can_sign_in()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        world.Server.Do("maintenance 0");
        await game.Until(() => game.Popup.Contains("Server is updated."));
        game.Get<UserLogoutSignal>().Dispatch(true);
        new MessagePopup("Result", "It covers the countdown.", "Continue") { Priority = PopupPriority.IMMEDIATE }.Show(game.Get<PopupManager>());
        // The countdown goes on behind the popup for a minute, so the player meets its result only
        // after Continue.
        await game.Run(60);
        await game.Click("Continue");
        await game.Run(1);
        game.Press("Reconnect");
        await game.Run(1);
        // Reconnect doesn't sign him in by itself, because he has logged out in the meantime. It
        // leads to the login screen, where he chooses again.
        game.Press("Play as guest");
        await game.Until(game.ReachesLobby);
    }
}
