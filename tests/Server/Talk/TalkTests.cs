/*
 * Checks through a real client and server which texts and emoji a player can send, how texts are
 * cleaned and how often he may send. A test first brings the player to a place, waits for his hand
 * of cards if there is a table, and then compares the error codes of the answers: 0 for accepted,
 * 2 for refused.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class TalkTests
{
    /// <summary>What a player writes, and what the others read. Null if it is refused.</summary>
    public static readonly TheoryData<string?, string?> Messages = new()
    {
        { "  Hello everybody ", "Hello everybody" },
        { "<size=90>[x] {0}", "<size=90>[x] {0}" },
        { "one\r\ntwo\u2028\u202Ethree\0", "onetwothree" },
        { new('x', 120), new('x', 120) },
        { new('x', 121), null },
        { new('x', 16_000), null },
        { " \t\n\u200F", null },
        { null, null },
    };

    /// <summary>
    /// Line breaks, control characters and direction marks vanish without leaving a space, while
    /// markup and braces stay as they are. 120 characters pass and 121 are refused rather than cut.
    /// A text of which nothing remains is refused like null.
    /// </summary>
    [Theory]
    [MemberData(nameof(Messages))]
    public async Task Chat_messages_are_cleaned_and_also_sent_to_the_sender(string? written, string? read)
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Enter(fixture, room: 1);
        await player.Send(new ChatRequest { message = written });
        var answer = await player.Receive<ChatResponse>();
        Assert.Equal(read == null ? (2, 0, null) : (0, player.Seat, read), (answer.error_code, answer.position, answer.message));
    }

    /// <summary>The situation of a player, and whether he can send texts and emoji.</summary>
    [Theory]
    [InlineData("at a table", true, true)]
    [InlineData("banned", false, true)]
    [InlineData("muted", false, true)]
    [InlineData("practice", false, false)]
    [InlineData("nowhere", false, false)]
    public async Task Players_who_cannot_chat_can_still_send_emoji(string place, bool canSpeak, bool canShow)
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        var muted = new CreateTableRequest { betAmount = 800, gameType = GameType.Tamble, isMute = 1, isSolo = 1, maxGameEndLimit = 15 };
        // "At a table" and "banned" share the last case, since the ban only follows once the
        // player is seated.
        Request[] way = place switch
        {
            "nowhere" => [],
            "practice" => [new JoinPracticeRoomRequest()],
            "muted" => [new JoinRoomRequest(15), muted],
            _ => [new JoinRoomRequest(1)]
        };
        foreach (var request in way) await player.Send(request);
        // The hand shows that the player has arrived in a running game. Without a table none would
        // come, and the test would wait in vain.
        if (way.Length > 0) await player.Receive<UpdatedUserHandResponse>();
        // Lent before any emoji is sent, so that a refusal of emoji 11 can only come from the
        // place.
        fixture.Server.Do($"lend {player.Id} 1 60");
        if (place == "banned") fixture.Server.Do($"ban {player.Id} voice 2");
        Assert.Equal(canSpeak ? 0 : 2, (await player.Ask<ChatResponse>(new ChatRequest("Hello"))).error_code);
        Assert.Equal(canShow ? 0 : 2, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(11))).error_code);
        Assert.Equal(2, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(21))).error_code); // of a set that he hasn't got
    }

    [Fact]
    public async Task Chat_is_limited_to_five_messages_in_ten_seconds()
    {
        // The test moves this clock itself, so all six requests fall into the same ten seconds,
        // however slowly they run.
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var player = await Enter(fixture, room: 1, clock);
        fixture.Server.Do($"lend {player.Id} 1 60");
        for (int i = 0; i < 4; i++) await player.Send(new ChatRequest("Hello"));
        // Texts and emoji count together: four texts and this emoji make five, and the next one is
        // the sixth.
        Assert.Equal(0, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(18))).error_code);
        Assert.Equal(2, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(18))).error_code);
        await fixture.Pass(clock, 10);
        Assert.Equal(0, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(18))).error_code);
    }

    static async Task<Player> Enter(ServerFixture fixture, int room, Clock? clock = null)
    {
        // The player gets the same clock as the server, or null if the test doesn't control the
        // time.
        var player = await Player.Enter(fixture, time: clock);
        await player.Send(new JoinRoomRequest(room));
        await player.Receive<UpdatedUserHandResponse>();
        return player;
    }
}
