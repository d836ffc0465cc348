using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class TalkTests
{
    /// <summary>What a player writes, and what the table reads. Null: he is refused.</summary>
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

    [Theory]
    [MemberData(nameof(Messages))]
    public async Task Words_are_cleaned_and_reach_the_sender_too(string? written, string? read)
    {
        await using var house = await House.Open();
        using var player = await Enter(house, room: 1);
        await player.Send(new ChatRequest { message = written });
        var answer = await player.Hear<ChatResponse>();
        Assert.Equal(read == null ? (2, 0, null) : (0, player.Seat, read), (answer.error_code, answer.position, answer.message));
    }

    /// <summary>Where and how somebody is, and whether words and emoji go out.</summary>
    [Theory]
    [InlineData("at a table", true, true)]
    [InlineData("banned", false, true)]
    [InlineData("muted", false, true)]
    [InlineData("practice", false, false)]
    [InlineData("nowhere", false, false)]
    public async Task Who_may_not_speak_may_still_pull_a_face(string place, bool canSpeak, bool canShow)
    {
        await using var house = await House.Open();
        using var player = await Player.Enter(house);
        var muted = new CreateTableRequest { betAmount = 800, gameType = GameType.Tamble, isMute = 1, isSolo = 1, maxGameEndLimit = 15 };
        Request[] way = place switch
        {
            "nowhere" => [],
            "practice" => [new JoinPracticeRoomRequest()],
            "muted" => [new JoinRoomRequest(15), muted],
            _ => [new JoinRoomRequest(1)]
        };
        foreach (var request in way) await player.Send(request);
        if (way.Length > 0) await player.Hear<UpdatedUserHandResponse>();
        house.Server.Do($"lend {player.Id} 1 60");
        if (place == "banned") house.Server.Do($"ban {player.Id} voice 2");
        Assert.Equal(canSpeak ? 0 : 2, (await player.Ask<ChatResponse>(new ChatRequest("Hello"))).error_code);
        Assert.Equal(canShow ? 0 : 2, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(11))).error_code);
        Assert.Equal(2, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(21))).error_code); // of a set that he hasn't got
    }

    [Fact]
    public async Task Five_things_are_said_in_ten_seconds()
    {
        var clock = new Clock();
        await using var house = await House.Open(options => options with { Time = clock });
        using var player = await Enter(house, room: 1, clock);
        house.Server.Do($"lend {player.Id} 1 60");
        for (int i = 0; i < 4; i++) await player.Send(new ChatRequest("Hello"));
        Assert.Equal(0, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(18))).error_code);
        Assert.Equal(2, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(18))).error_code);
        await house.Pass(clock, 10);
        Assert.Equal(0, (await player.Ask<SendEmojiResponse>(new SendEmojiRequest(18))).error_code);
    }

    static async Task<Player> Enter(House house, int room, Clock? clock = null)
    {
        var player = await Player.Enter(house, time: clock);
        await player.Send(new JoinRoomRequest(room));
        await player.Hear<UpdatedUserHandResponse>();
        return player;
    }
}
