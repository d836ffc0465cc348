using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

// Each attempt returns its outcome.
static partial class Hostile
{
    const string Stranger = "stranger";
    const int Room = 7;

    static readonly HttpClient Http = new();

    static async Task<string> Say(TargetServer target, byte[] bytes, bool isSignedIn = true)
    {
        var ticket = await target.SignIn(Stranger);
        using var connection = isSignedIn ? await GameConnection.Open(ticket) : await GameConnection.Connect(ticket);
        if (isSignedIn) await connection.Next<LoginResponse>();
        await connection.Send(bytes);
        return await connection.HasEnded() ? Closed : "still open";
    }

    static async Task<string> NeverRead(TargetServer target)
    {
        using var connection = await GameConnection.Open(await target.SignIn(Stranger));
        await connection.Next<LoginResponse>();
        byte[] questions = [.. Enumerable.Repeat(new LobbyUpdateRequest().ConvertToByteArray(), 1_000).SelectMany(question => question)];
        try
        {
            for (var time = Stopwatch.StartNew(); time.Elapsed.TotalSeconds < 30;) await connection.Send(questions);
            return "still open";
        }
        catch (IOException) { return Closed; }
    }

    static async Task<string> SignIn(Ticket ticket)
    {
        using var connection = await GameConnection.Open(ticket);
        var answer = await connection.Next<LoginResponse>();
        return $"refused: {answer.error_code}{(await connection.HasEnded() ? "" : ", but still open")}";
    }

    static async Task<string> PlayOutOfTurn(TargetServer target)
    {
        using var first = new SocketPlayer(target, Mode.All[0], "first", 1);
        using var second = new SocketPlayer(target, Mode.All[0], "second", 2);
        await first.Enter();
        await first.Open();
        await second.Enter();
        await second.Watch(first);
        await second.Sit(first, 1);
        return await second.Try(new MakeBidRequest(1, (int)RankRule.NOTRUMP, 7)) ? "taken" : Ignored;
    }

    /// <summary>Answers a question with an invalid decision. The player checks by the rules what the server makes of it.</summary>
    static async Task<string> Choose(TargetServer target, ServerGameState state, Func<GameDataUpdate, Request> choice)
    {
        using var player = new SocketPlayer(target, Mode.All[0], $"{state}", 1);
        await player.Enter();
        await player.Open();
        await player.Play(() => player.IsAsked && player.Game.GetServerGameState == state);
        return await player.Try(choice(player.Game)) ? Replaced : Ignored;
    }

    static int CardOfOthers(GameDataUpdate game) => Enumerable.Range(1, 54).Except(game.hand!).First();

    static async Task<string> TakeSeat(TargetServer target)
    {
        var ticket = await target.SignIn(Stranger);
        using var connection = await GameConnection.Open(ticket);
        await connection.Send(new JoinRoomRequest(Room));
        await connection.Send(new TableListRequest());
        await connection.Send(new JoinTableRequest((await connection.Next<TableListResponse>()).tables![0]!.tableID, -5));
        return (await connection.Next<JoinTableResponse>()).PositionOf($"{ticket.User}") is >= 0 and < 4 ? Replaced : "seated nowhere";
    }

    static async Task<string> Overbet(TargetServer target)
    {
        var ticket = await target.SignIn("poor");
        target.Server!.Do($"chips {ticket.User} 3000");
        using var connection = await GameConnection.Open(ticket);
        await connection.Send(new JoinRoomRequest(Room));
        await connection.Send(new CreateTableRequest { betAmount = 500_000, gameType = GameType.Quellin });
        return $"refused: {(await connection.Next<CreateTableResponse>()).error_code}";
    }

    static async Task<string> Call(string address) => $"refused: {(int)(await Http.GetAsync(address)).StatusCode}";
}
