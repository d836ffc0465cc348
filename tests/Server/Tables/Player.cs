using Quellin.Protocol;

namespace Quellin.Server.Tests;

/// <summary>Somebody at a table who decides without much thought, and remembers what he hears.</summary>
sealed class Player(House house, Client client, Clock? clock) : IDisposable
{
    int seat = Table.Watching;

    public long Id => client.Id;
    public int Seat => seat;
    public List<Response> Heard { get; } = [];

    /// <summary>The ids of all messages so far, with a blank behind each.</summary>
    public string Story => string.Concat(Heard.Select(message => $"{message.command} "));

    /// <param name="time">The server's, if that is no real time.</param>
    /// <param name="clock">The same, if time is to pass while the player waits for messages.</param>
    public static async Task<Player> Enter(House house, string device = "phone", TimeProvider? time = null, Clock? clock = null) =>
        new(house, await Client.Enter(house.Server, device, clock ?? time), clock);

    public async Task<T> Ask<T>(Request request) where T : Response
    {
        await client.Send(request);
        return await Hear<T>();
    }

    /// <summary>Makes them friends and comes to watch.</summary>
    public Task<JoinTableResponse> Join(Player friend)
    {
        house.Server.Do($"friends {Id} {friend.Id}");
        return Ask<JoinTableResponse>(new JoinFriendRequest(friend.Id));
    }

    public Task Send(Request request) => client.Send(request);

    /// <summary>The next message of this kind. Nothing is decided on the way.</summary>
    public async Task<T> Hear<T>(Func<T, bool>? which = null) where T : Response
    {
        while (true)
        {
            var message = await Next();
            Heard.Add(message);
            if (message is JoinTableResponse table) seat = table.PositionOf($"{Id}");
            if (message is T wanted && which?.Invoke(wanted) != false) return wanted;
        }
    }

    public Task<Response> HearQuestion() => Hear<Response>(message => Decide(message) is not null);

    /// <summary>Decides whatever is asked until a message of this kind comes.</summary>
    public async Task<T> PlayTo<T>(Func<T, bool>? which = null) where T : Response
    {
        while (true)
        {
            var message = await Hear<Response>();
            if (message is T wanted && which?.Invoke(wanted) != false) return wanted;
            if (Decide(message) is { } choice) await Send(choice);
        }
    }

    public void Dispose() => client.Dispose();

    async Task<Response> Next()
    {
        var next = client.Next<Response>();
        while (clock is not null && !next.IsCompleted)
        {
            if (house.Server.Idle) clock.Pass(0.1);
            await Task.WhenAny(next, Task.Delay(1));
        }
        return await next;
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
