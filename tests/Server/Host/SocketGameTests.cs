/*
 * Plays games through a real socket with a simple scripted player. SitDown joins a room and gives
 * the player's seat, Play then reads messages and sends what Answer gives for each, until a
 * predicate such as IsMyTurn or IsTheEnd stops it. The messages that Play collects serve as the
 * log of the game, by which two games can be compared.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

/// <summary>Whole games over a real socket, with a player who passes when he may and plays the first card that he can.</summary>
public class SocketGameTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(15)]
    public async Task A_game_is_played_to_its_end_and_the_same_seed_repeats_it(int room)
    {
        var first = await PlayAlone(room);
        // Each call opens a new house, and the logs are compared message by message as JSON, so
        // any value that differs between two runs makes the test fail.
        Assert.Equal(first, await PlayAlone(room));
    }

    [Fact]
    public async Task Who_loses_the_line_comes_back_to_the_same_cards_and_plays_on()
    {
        await using var house = await House.Open(options => options with { Speed = 1000 });
        using var client = await Client.Enter(house.Server);
        var seat = await SitDown(client, room: 1);
        // The last message is the one that stopped Play. IsMyTurn accepts only a NextUserResponse,
        // so the cast holds, and the turn is still unanswered when the line is dropped.
        var turn = (NextUserResponse)(await Play(client, seat, until: IsMyTurn))[^1];
        house.Server.Do($"drop {client.Id}");

        using var again = await client.ComeBack();
        Assert.True((await again.Next<LoginResponse>()).isReconnected);
        Assert.Equal(seat, (await again.Next<JoinTableResponse>()).PositionOf($"{client.Id}"));
        var game = (await again.Next<GameDataUpdateResponse>()).gameData!;
        Assert.Equal((seat, turn.turnNumber), (game.currentPlayerPosition, game.turnNumber));
        Assert.Equal(turn.possibleCards, game.possibleCards);
        // Play has already consumed the message of this turn, so the card is thrown here from the
        // restored game data before Play goes on.
        await again.Send(new ThrowCardRequest(game.possibleCards![0], game.turnNumber));
        await Play(again, seat, until: IsTheEnd);
    }

    [Fact]
    public async Task An_update_of_the_server_costs_nobody_chips()
    {
        await using var house = await House.Open();
        using var client = await Client.Enter(house.Server);
        await Play(client, await SitDown(client, room: 1), until: IsMyTurn);
        house.Server.Do("maintenance 0");
        await client.Next<ServerReleaseNotificationResponse>();
        // Reads on until the server closes the connection, so that coming back can't overlap with
        // the old session.
        while (await client.NextBytes() is not null) { }

        using var again = await client.ComeBack();
        var login = await again.Next<LoginResponse>();
        Assert.Equal((false, 25_000), (login.isReconnected, login.user!.chips));
    }

    /// <summary>
    /// Without possible cards the message tells of somebody else's turn.
    /// </summary>
    static bool IsMyTurn(Response message) => message is NextUserResponse { possibleCards.Length: > 0 };
    static bool IsTheEnd(Response message) => message is GameResultResponse;

    /// <summary>Gives the log of the game.</summary>
    static async Task<List<string>> PlayAlone(int room)
    {
        await using var house = await House.Open();
        using var client = await Client.Enter(house.Server);
        house.Server.Do($"level {client.Id} 10");
        return (await Play(client, await SitDown(client, room), until: IsTheEnd)).ConvertAll(message => message.ConvertToJson());
    }

    static async Task<int> SitDown(Client client, int room)
    {
        await client.Send(new JoinRoomRequest(room));
        // In a classic room joining is enough to get a table. The other types need a second
        // request.
        if (Room.Find(room)!.Type is not RoomType.Classic) await client.Send(new PlayNowRequest(GameType.None));
        return (await client.Next<JoinTableResponse>()).PositionOf($"{client.Id}");
    }

    /// <summary>Gives all that the server said.</summary>
    static async Task<List<Response>> Play(Client client, int seat, Predicate<Response> until)
    {
        var said = new List<Response>();
        while (true)
        {
            var message = await client.Next<Response>();
            said.Add(message);
            // Checked before answering, so the message that ends the loop gets no reply and the
            // caller can decide what to do with it.
            if (until(message)) return said;
            foreach (var request in Answer(message, seat)) await client.Send(request);
        }
    }

    /// <summary>
    /// Bids, trump and rank rule are answered only for the player's own seat. Kitty and card turns
    /// are recognised by the cards they carry instead. Each kitty card is a request of its own, and
    /// the completing request must follow them.
    /// </summary>
    static IEnumerable<Request> Answer(Response message, int seat) => message switch
    {
        NextBidderResponse bid when bid.position == seat => [MakeBidRequest.Pass()],
        ChooseTrumpTimerResponse trump when trump.position == seat => [new ChooseTrumpRequest(2)],
        ChooseRankRuleTimerResponse rank when rank.position == seat => [new ChooseRankRuleRequest(1)],
        ChooseTrumpAndRankRuleTimerResponse both when both.position == seat => [new ChooseTrumpAndRankRuleRequest(rankRule: 1, trump: 2)],
        ChooseKittyTimerResponse { kittyCards: { } cards } => [.. cards.Select(card => new ChooseKittyRequest(card, 1)), new CompleteKittyRequest()],
        NextUserResponse { possibleCards: [var card, ..] } turn => [new ThrowCardRequest(card, turn.turnNumber)],
        _ => [],
    };
}
