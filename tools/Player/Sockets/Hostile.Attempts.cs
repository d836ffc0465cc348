using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

// Each attempt says what became of it.
static partial class Hostile
{
    const string Stranger = "stranger";
    const int Room = 7;

    static readonly HttpClient Http = new();

    static async Task<string> Say(House house, byte[] bytes, bool isSignedIn = true)
    {
        var ticket = await house.Enroll(Stranger);
        using var line = isSignedIn ? await Line.Open(ticket) : await Line.Connect(ticket);
        if (isSignedIn) await line.Next<LoginResponse>();
        await line.Send(bytes);
        return await line.HasEnded() ? Closed : "still open";
    }

    static async Task<string> NeverRead(House house)
    {
        using var line = await Line.Open(await house.Enroll(Stranger));
        await line.Next<LoginResponse>();
        byte[] questions = [.. Enumerable.Repeat(new LobbyUpdateRequest().ConvertToByteArray(), 1_000).SelectMany(question => question)];
        try
        {
            for (var time = Stopwatch.StartNew(); time.Elapsed.TotalSeconds < 30;) await line.Send(questions);
            return "still open";
        }
        catch (IOException) { return Closed; }
    }

    static async Task<string> SignIn(Ticket ticket)
    {
        using var line = await Line.Open(ticket);
        var answer = await line.Next<LoginResponse>();
        return $"refused: {answer.error_code}{(await line.HasEnded() ? "" : ", but still open")}";
    }

    static async Task<string> PlayOutOfTurn(House house)
    {
        using var first = new Guest(house, Mode.All[0], "first", 1);
        using var second = new Guest(house, Mode.All[0], "second", 2);
        await first.Enter();
        await first.Open();
        await second.Enter();
        await second.Watch(first);
        await second.Sit(first, 1);
        return await second.Try(new MakeBidRequest(1, (int)RankRule.NOTRUMP, 7)) ? "taken" : Ignored;
    }

    /// <summary>Answers a question with something impossible. The guest judges by the rules what the server makes of it.</summary>
    static async Task<string> Choose(House house, ServerGameState state, Func<GameDataUpdate, Request> choice)
    {
        using var guest = new Guest(house, Mode.All[0], $"{state}", 1);
        await guest.Enter();
        await guest.Open();
        await guest.Play(() => guest.IsAsked && guest.Game.GetServerGameState == state);
        return await guest.Try(choice(guest.Game)) ? Replaced : Ignored;
    }

    static int CardOfOthers(GameDataUpdate game) => Enumerable.Range(1, 54).Except(game.hand!).First();

    static async Task<string> TakeSeat(House house)
    {
        var ticket = await house.Enroll(Stranger);
        using var line = await Line.Open(ticket);
        await line.Send(new JoinRoomRequest(Room));
        await line.Send(new TableListRequest());
        await line.Send(new JoinTableRequest((await line.Next<TableListResponse>()).tables![0]!.tableID, -5));
        return (await line.Next<JoinTableResponse>()).PositionOf($"{ticket.User}") is >= 0 and < 4 ? Replaced : "seated nowhere";
    }

    static async Task<string> Overbet(House house)
    {
        var ticket = await house.Enroll("poor");
        house.Server!.Do($"chips {ticket.User} 3000");
        using var line = await Line.Open(ticket);
        await line.Send(new JoinRoomRequest(Room));
        await line.Send(new CreateTableRequest { betAmount = 500_000, gameType = GameType.Quellin });
        return $"refused: {(await line.Next<CreateTableResponse>()).error_code}";
    }

    static async Task<string> Call(string address) => $"refused: {(int)(await Http.GetAsync(address)).StatusCode}";
}
