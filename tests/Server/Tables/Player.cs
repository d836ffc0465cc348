using Quellin.Protocol;

namespace Quellin.Server.Tests;

/// <summary>A player at a table who makes simple decisions and keeps all messages.</summary>
sealed class Player(ServerFixture fixture, Client client, Clock? clock) : IDisposable
{
    static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(60); // on the simulated clock

    readonly Queue<Response> arrived = [];
    int seat = Table.Watching;

    public long Id => client.Id;
    public int Seat => seat;
    public List<Response> Received { get; } = [];

    /// <summary>The ids of all messages so far, each followed by a space.</summary>
    public string MessageIds => string.Concat(Received.Select(message => $"{message.command} "));

    /// <param name="time">The server's clock, if it is a simulated one.</param>
    /// <param name="clock">The same clock, if it should advance while the player waits for messages.</param>
    public static async Task<Player> Enter(ServerFixture fixture, string device = "phone", TimeProvider? time = null, Clock? clock = null) =>
        new(fixture, await Client.Enter(fixture.Server, device, clock ?? time), clock);

    public async Task<T> Ask<T>(Request request) where T : Response
    {
        await Send(request);
        return await Receive<T>();
    }

    /// <summary>Makes them friends and watches the table.</summary>
    public Task<JoinTableResponse> Join(Player friend)
    {
        fixture.Server.Do($"friends {Id} {friend.Id}");
        return Ask<JoinTableResponse>(new JoinFriendRequest(friend.Id));
    }

    public async Task Send(Request request)
    {
        await client.Send(request);
        if (clock is not null) await Settle();
    }

    /// <summary>Waits for a message of this type, without answering any questions.</summary>
    public async Task<T> Receive<T>(Func<T, bool>? which = null) where T : Response
    {
        while (true)
        {
            var message = await Next();
            Received.Add(message);
            if (message is JoinTableResponse table) seat = table.PositionOf($"{Id}");
            if (message is T wanted && which?.Invoke(wanted) != false) return wanted;
        }
    }

    public Task<Response> ReceiveQuestion() => Receive<Response>(message => Decide(message) is not null);

    /// <summary>Answers all questions until a message of this type arrives.</summary>
    public async Task<T> PlayTo<T>(Func<T, bool>? which = null) where T : Response
    {
        while (true)
        {
            var message = await Receive<Response>();
            if (message is T wanted && which?.Invoke(wanted) != false) return wanted;
            if (Decide(message) is { } choice) await Send(choice);
        }
    }

    public void Dispose() => client.Dispose();

    async Task<Response> Next()
    {
        if (clock is null) return await client.Next<Response>();
        long start = clock.GetTimestamp();
        while (arrived.Count == 0)
        {
            if (clock.GetElapsedTime(start) > longestSilence) throw new TimeoutException("The server sends nothing.");
            await Settle();
            if (arrived.Count == 0) await fixture.Pass(clock, 0.1);
        }
        return arrived.Dequeue();
    }

    // Returns when the server has handled all requests of this player, so that the clock doesn't overtake them.
    async Task Settle()
    {
        await client.Send(new PingRequest());
        while (await client.NextBytes() is var bytes and not [0x92, 1, 0])
            if (Wire.ReadResponse(bytes ?? throw new EndOfStreamException(), TimeProvider.System) is { } message) arrived.Enqueue(message);
    }

    Request? Decide(Response message) => message switch
    {
        NextBidderResponse question when question.position == seat => MakeBidRequest.Pass(),
        ChooseTrumpTimerResponse question when question.position == seat => new ChooseTrumpRequest(2),
        ChooseRankRuleTimerResponse question when question.position == seat => new ChooseRankRuleRequest(1),
        ChooseTrumpAndRankRuleTimerResponse question when question.position == seat => new ChooseTrumpAndRankRuleRequest(1, 2),
        ChooseKittyTimerResponse { kittyCards: not null } => new CompleteKittyRequest(),
        NextUserResponse { possibleCards: [var card, ..] } question => new ThrowCardRequest(card, question.turnNumber),
        RoundResultResponse => new ContinuePracticeRequest(),
        _ => null,
    };
}
