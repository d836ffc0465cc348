/*
 * Compares messages with their bytes in both directions and checks how Wire treats input that is
 * broken, incomplete or unknown. The tables requests and responses pair bytes in hex with the
 * message they stand for; Hex and Bytes convert between the two forms. A message is a MessagePack
 * array that starts with the command id, and in a response the error code comes next. Samples adds
 * generated messages to those in the tables. The delimiter is not part of the tables: Wire.Write
 * appends it to a response.
 */
using System.Buffers;
using Quellin.Trials;

namespace Quellin.Protocol.Tests;

/// <summary>The bytes are those of the real server.</summary>
public class WireTests
{
    /// <summary>
    /// In 93 0E 1B 03 the 93 opens an array of three: command 14, card 27 and turn 3. Larger
    /// numbers have a prefix, as in CD 13 88 for 5000, and FF is -1. The bytes are compared
    /// exactly, so a number must be written in the same length as here.
    /// </summary>
    static readonly (string Bytes, Request Message)[] requests =
    [
        ("91 01", new PingRequest()),
        ("91 04", new LeaveRoomRequest()),
        ("91 05", new TableListRequest()),
        ("91 08", new LeaveTableRequest()),
        ("91 14", new LobbyUpdateRequest()),
        ("91 1E", new InviteListRequest()),
        ("91 23", new OnlineFriendsStatusRequest()),
        ("91 27", new GameDataUpdateRequest()),
        ("91 31", new CompleteKittyRequest()),
        ("91 3E", new InformUserActiveRequest()),
        ("91 40", new JoinPracticeRoomRequest()),
        ("91 41", new ContinuePracticeRequest()),
        ("91 42", new JoinTreasureHuntRequest()),
        ("91 45", new LeaveSearchOpponentRequest()),
        ("91 46", new ReadyToPlayRequest()),
        ("91 4C", new TreasureHuntChestEndRequest()),
        ("91 64", new GetCashItemsInfoRequest()),
        ("93 2B 00 C0", new UserSettingsRequest(update: false)),
        ("92 03 07", new JoinRoomRequest(7)),
        ("92 0A 02", new PlayNowRequest(GameType.Quellin)),
        ("99 0B CD 13 88 02 01 00 01 00 00 00", new CreateTableRequest(new() { BetAmount = 5000, IsPrivate = 1, IsFastPlay = 1 }, GameType.Quellin)),
        ("93 06 CE 00 01 86 A0 02", new JoinTableRequest(100000, 2)),
        ("92 2A 02", new SitRequest(2)),
        ("94 13 FF 01 08", new MakeBidRequest(isConfirmed: -1, rankRule: 1, bidAmount: 8)),
        ("94 13 01 01 05", new MakeBidRequest(isConfirmed: 1, rankRule: 1, bidAmount: 5)),
        ("94 13 00 00 00", MakeBidRequest.Pass()),
        ("93 3A 02 01", new ChooseTrumpAndRankRuleRequest(rankRule: 1, trump: 2)),
        ("92 17 02", new ChooseRankRuleRequest(2)),
        ("92 19 03", new ChooseTrumpRequest(3)),
        ("93 1B 35 00", new ChooseKittyRequest(53, 0)),
        ("93 1B 35 01", new ChooseKittyRequest(53, 1)),
        ("93 0E 1B 03", new ThrowCardRequest(27, 3)),
        ("92 30 CD 01 2C", new RemoveFriendRequest(300)),
        ("93 2F CD 01 2C 01", new AddFriendRespondRequest(300, 1)),
        ("93 28 0C 02", new SendGiftRequest(12, 2)),
        ("93 28 00 00", new SendGiftRequest(0, 0)),
        ("92 43 01", new JoinStepRequest(1)),
        ("92 47 FF", new BuyLivesRequest(BuyLivesRequest.Cancel)),
    ];

    /// <summary>
    /// The fields stand in the order in which they are sent, and their eleven numbers all differ
    /// (Vip is 1, Quellin is 2), so two exchanged fields would be noticed.
    /// </summary>
    static readonly Room vip = new()
    {
        roomID = 7,
        userCount = 120,
        roomType = RoomType.Vip,
        minEntryAmount = 50000,
        minEntryLevel = 10,
        betAmount = 1000,
        gameType = GameType.Quellin,
        maxBetAmount = 500000,
        minEndLimit = 31,
        maxEndLimit = 41,
        prizeAmount = 100000
    };

    /// <summary>
    /// The 00 after the command id is the error code of a success. It is not set in the messages,
    /// as it is their default.
    /// </summary>
    static readonly (string Bytes, Response Message)[] responses =
    [
        ("94 03 00 01 07", new JoinRoomResponse { roomType = RoomType.Vip, roomID = 7 }),
        ("94 04 00 CD 61 A8 00", new LeaveRoomResponse { chips = 25000 }),
        ("93 50 00 92 05 06", new ForbiddenRoomsUpdateResponse { ForbiddenRooms = [5, 6] }),
        ("94 09 00 02 01", new LeaveTableNotifyResponse { userLeft = 2, botSeats = 1 }),
        ("94 09 00 CE 00 01 86 A0 00", new LeaveTableNotifyResponse { userLeft = 100000 }),
        ("94 08 00 00 CD 3A 98", new LeaveTableResponse { leaveType = LeaveType.INTENTIONAL, currentChipAmount = 15000 }),
        ("94 33 00 00 05", new GameStartCountdownResponse { time = 5 }),
        ("94 12 00 0F 02", new NextBidderResponse { bidSeconds = 15, position = 2 }),
        ("95 1A 00 01 14 93 05 12 35", new ChooseKittyTimerResponse { position = 1, time = 20, kittyCards = [5, 18, 53] }),
        ("94 31 00 92 01 02 01", new CompleteKittyResponse { playerHand = [1, 2], position = 1 }),
        ("93 0F 00 02", new TurnResultResponse { position = 2 }),
        ("96 0D 00 0F 01 93 1B 28 35 03", new NextUserResponse { time = 15, position = 1, possibleCards = [27, 40, 53], turnNumber = 3 }),
        (
            "97 38 00 02 91 92 01 92 05 06 01 09 01",
            new FastGameEndResponse { caseID = 2, hands = [new() { position = 1, cards = [5, 6] }],
                winnerTeam = 1, winnerBooksTotal = 9, winnerUserPosition = 1 }
        ),
        ("96 22 00 CD 01 2C C3 C2 05", new OnlineFriendNotificationResponse { userId = 300, online = true, roomId = 5 }),
        (
            "95 14 00 91 9B 07 78 01 CD C3 50 0A CD 03 E8 02 CE 00 07 A1 20 1F 29 CE 00 01 86 A0 00 00",
            new LobbyUpdateResponse { Rooms = [vip] }
        ),
    ];

    [Fact]
    public void Requests_are_read_as_they_were_written() => Assert.All(requests, pair =>
    {
        // Both directions are checked against the same fixed bytes, since a writer and a reader
        // with the same mistake would still agree with each other.
        Assert.Equal(pair.Bytes, Hex(pair.Message.ConvertToByteArray()));
        Assert.Equivalent(pair.Message, Wire.ReadRequest(Bytes(pair.Bytes)), strict: true);
    });

    [Fact]
    public void Server_messages_are_read_as_they_were_written() => Assert.All(responses, pair =>
    {
        var written = new ArrayBufferWriter<byte>();
        Wire.Write(written, pair.Message);
        // The delimiter follows a written response, while Read below gets the message without it,
        // as it would come from a framer.
        Assert.Equal($"{pair.Bytes} C1 C1 00", Hex(written.WrittenSpan));
        Assert.Equivalent(pair.Message, Read(pair.Bytes), strict: true);
    });

    /// <summary>Compares the texts for the log, which name each field, so a value in the wrong field is found.</summary>
    [Fact]
    public void Every_message_arrives_as_it_was_sent()
    {
        // The fixed seeds give the same samples in each run, so a failure can be repeated.
        Assert.All(new Samples(seed: 1).Requests(), sent =>
            Assert.Equal(sent.ConvertToString(), Wire.ReadRequest(sent.ConvertToByteArray())!.ConvertToString()));
        // PingResponse is left out because a response with command 1 is read as null, which leaves
        // nothing to compare.
        Assert.All(new Samples(seed: 2).Responses().Where(sent => sent is not PingResponse), sent =>
        {
            var written = new ArrayBufferWriter<byte>();
            Wire.Write(written, sent);
            // The written bytes still end with the delimiter, so this also shows that the reader
            // stops at the end of the message.
            Assert.Equal(sent.ConvertToJson(), Wire.ReadResponse(written.WrittenMemory, TimeProvider.System)!.ConvertToJson());
        });
    }

    /// <summary>
    /// The first "a" counts if there are two. A text, a number beyond 32 bits or no JSON at all
    /// gives 0 and no exception.
    /// </summary>
    [Theory]
    [InlineData("""{"b":3,"a":14,"a":15}""", 14)]
    [InlineData("""{"a":"14"}""", 0)]
    [InlineData("""{"a":99999999999}""", 0)]
    [InlineData(null, 0)]
    public void The_command_id_is_found_in_JSON(string? json, int command) => Assert.Equal(command, Wire.GetCommand(json));

    [Fact]
    public void Each_message_class_is_listed_once()
    {
        // Finds the message classes by reflection, so a new class that is missing from
        // ProtocolConstants.Commands fails here, as does one listed twice.
        var classes = from type in typeof(Wire).Assembly.GetTypes()
                      where !type.IsAbstract && (type.IsAssignableTo(typeof(Request)) || type.IsAssignableTo(typeof(Response)))
                      orderby type.Name
                      select type;
        // A command may lack a request or a response; OfType drops the nulls that this leaves.
        var places = ProtocolConstants.Commands.Values.SelectMany(command => new[] { command.Request?.Type, command.Response?.Type }).OfType<Type>();
        Assert.Equal(classes, places.OrderBy(type => type.Name));
    }

    /// <summary>
    /// Values are not bent to fit: CF 00 00 00 01 00 00 00 00 is 4,294,967,296, one more than 32
    /// bits can hold, and a rate of three billion is above the largest int. Nor are missing parts
    /// replaced where the message makes no sense without them.
    /// </summary>
    [Theory]
    [InlineData("05", "no array")]
    [InlineData("C0 0E", "nothing, and the id of a card")]
    [InlineData("94 0E 00 A5", "a text that is cut off")]
    [InlineData("93 0F 00 CF 00 00 00 01 00 00 00 00", "a seat beyond 32 bits")]
    [InlineData("95 36 00 A4 53 6F 6C 6F 01 18", "a ban called Solo")]
    [InlineData("95 36 00 A1 31 01 18", "a ban called 1")]
    [InlineData("92 36 00", "a ban without a name")]
    [InlineData("94 05 00 01 91 93 01 02 C0", "a table without seats")]
    [InlineData("93 07 00 C0", "nobody sits down")]
    [InlineData("92 1F 00", "nobody invites")]
    [InlineData("92 24 00", "nobody's profile")]
    [InlineData("96 22 00 05 01 C2 05", "online is a number")]
    [InlineData("93 64 00 92 C0 91 97 01 00 00 00 00 C0 01", "a colour is the default by a number")]
    [InlineData("97 24 00 90 00 00 C0 93 00 00 CB 40 50 00 00 00 00 00 00", "a success rate of 64 bits")]
    [InlineData("97 24 00 90 00 00 C0 93 00 00 CA 4F 32 D0 5E", "a success rate of three billion")]
    public void Invalid_bytes_throw_BrokenMessageException(string bytes, string why)
    {
        var fault = Assert.Throws<BrokenMessageException>(() => Read(bytes));
        // The exception reports the length of the whole message, not the place of the error.
        Assert.True(fault.Length == Bytes(bytes).Length, why);
        Assert.StartsWith(bytes.Replace(' ', '-'), Wire.Describe(Bytes(bytes)));
    }

    /// <summary>
    /// Unknown means that no response has the id: 2A is also the command of SitRequest, but it is
    /// ignored here. The array in the first row is empty and has no id at all.
    /// </summary>
    [Theory]
    [InlineData("90")]
    [InlineData("92 01 00")]
    [InlineData("92 1D 00")]
    [InlineData("92 2A 00")]
    [InlineData("92 4E 00")]
    public void Messages_with_unknown_ids_are_ignored(string bytes) => Assert.Null(Read(bytes));

    [Fact]
    public void Missing_fields_have_their_own_defaults()
    {
        Assert.Equivalent(new ThrowCardResponse(), Read("92 0E 00"));
        Assert.True(Read<GameDataUpdateResponse>("93 27 00 9F C0 C0 C0 00 00 C0 00 00 00 C0 06 00 C0 C0 C0").gameData!.IsActive);
        // The array of six ends before Gender, which gives an empty text. In the array of seven
        // below, Gender is there as C0, which gives null.
        Assert.Equal("", Read<SendGiftResponse>("96 28 00 01 02 03 04").Gender);
        Assert.Null(Read<SendGiftResponse>("97 28 00 01 02 03 04 C0").Gender);
    }

    [Fact]
    public void Only_the_number_1_is_read_as_true()
    {
        Assert.True(Read<LeaveTableNotifyResponse>("94 09 00 02 01").BotSeats);
        // A 2 is no error here; it is simply not true.
        Assert.False(Read<LeaveTableNotifyResponse>("94 09 00 02 02").BotSeats);
        Assert.True(Read<TreasureHuntEventUpdateResponse>("94 49 00 05 01").IsLastCall);
        Assert.False(Read<TreasureHuntEventUpdateResponse>("94 49 00 05 02").IsLastCall);
    }

    [Fact]
    public void Free_seats_are_read_as_null()
    {
        // A free seat comes either as C0 or as a player with the id 0. The five seats are 0, 42
        // (2A), C0, 0 and 43 (2B), so two players remain, each at the index of their seat.
        var table = Read<TableListResponse>("94 05 00 01 91 93 01 02 95 91 00 91 2A C0 91 00 91 2B").tables![0]!;
        Assert.Equal([null, "42", null, null, "43"], table.players.Select(player => player?.uid));
        Assert.Equal(2, table.PlayerCountInTable);

        var joined = Read<JoinTableResponse>("94 06 00 07 94 91 2A C0 91 2B C0");
        // Free seats count for the position: 43 is the second player but has index 2. A player who
        // is not at the table gives -1.
        Assert.Equal((0, 2, -1), (joined.PositionOf("42"), joined.PositionOf("43"), joined.PositionOf("44")));
    }

    /// <summary>
    /// CA 42 85 00 00 is the 32-bit number 66.5, halfway, and goes to the even 66. The next row is
    /// about 66.51 and goes up to 67. A whole number such as 46, which is 70, is accepted as well.
    /// </summary>
    [Theory]
    [InlineData("CA 42 85 00 00", 66)]
    [InlineData("CA 42 85 05 1F", 67)]
    [InlineData("46", 70)]
    public void A_success_rate_is_rounded_to_the_even_neighbour(string rate, int shown) =>
        Assert.Equal(shown, Read<UserProfileResponse>($"97 24 00 90 00 00 C0 93 00 00 {rate}").totalStats!.successRate);

    [Fact]
    public void An_invitation_is_stale_after_ten_seconds()
    {
        var clock = new Clock();
        // The age counts from the moment of reading, so the clock must be passed to ReadResponse
        // and moved only afterwards.
        var invitation = (InviteUserResponse)Wire.ReadResponse(Bytes("93 1F 00 90"), clock)!;
        clock.Pass(10);
        // At exactly ten seconds the invitation is still good.
        Assert.False(invitation.IsStale);
        clock.Pass(0.5);
        Assert.True(invitation.IsStale);
    }

    [Fact]
    public void The_log_names_cards_and_keeps_secrets()
    {
        // Card is not sent; it is derived from cardID, and 27 gives h2.
        Assert.Equal(
            """ThrowCardResponse {"position":2,"cardID":27,"turnNumber":3,"Card":"h2","command":14,"error_code":0}""",
            Read("95 0E 00 02 1B 03")!.ConvertToJson());
        Assert.Contains("\"secret\":\"*******\"", new LoginRequest("Ann", "s3cr3t!", 1, ServerDeviceType.Web, 300).ConvertToString());
        Assert.StartsWith("Request {", new SendGiftRequest(12, 2).ConvertToString());
    }

    /// <summary>
    /// IsType demands exactly this class, so a null or another kind of message fails the test at
    /// this point.
    /// </summary>
    static T Read<T>(string bytes) where T : Response => Assert.IsType<T>(Read(bytes));
    static Response? Read(string bytes) => Wire.ReadResponse(Bytes(bytes), TimeProvider.System);
    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
    /// <summary>
    /// Gives pairs of capital digits with spaces between them, the form of the tables, so the texts
    /// can be compared directly.
    /// </summary>
    static string Hex(ReadOnlySpan<byte> bytes) => string.Join(' ', Convert.ToHexString(bytes).Chunk(2).Select(pair => new string(pair)));

    [Fact]
    public void Each_response_can_be_read_as_a_refusal()
    {
        // Ids below 128 take a single byte in MessagePack, so id can stand in the array as it is.
        for (byte id = 2; id < 128; id++) // a ping is never refused
        {
            // Only a command with both a request and a response can be refused.
            if (ProtocolConstants.Find(id) is not { Request: not null, Response: not null }) continue;
            // An array of two holds the id and the error code 5 and no fields. With code 0 some of
            // these ids are rejected as broken, such as 92 1F 00 above, but a refusal must be
            // readable without its fields.
            var refusal = Wire.ReadResponse(new byte[] { 0x92, id, 5 }, TimeProvider.System);
            Assert.True(refusal?.isSuccess() == false, $"{id}: {refusal}");
        }
    }
}
