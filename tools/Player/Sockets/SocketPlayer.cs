using System.Diagnostics;
using System.Security.Cryptography;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>A player without the real game, only with a socket. He checks every message and decides when it is his turn.</summary>
/// <param name="comparison">Shared by the players of a table. Null if there is only one.</param>
sealed partial class SocketPlayer(TargetServer target, Mode mode, string device, int seed, SnapshotComparison? comparison = null) : IDisposable
{
    const int Watching = -1;

    readonly Choices choices = new(new(seed));
    readonly IncrementalHash messages = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    Ticket ticket = null!;
    GameConnection connection = null!;
    Board board = null!;
    int seat = Watching;
    int unanswered;
    bool isFriend;
    long since;

    public long User => ticket.User;
    public (long Sent, long Received) Traffic => connection.Traffic;
    public GameDataUpdate Game => board.Game;

    /// <summary>The game waits for this player's decision.</summary>
    public bool IsAsked { get; private set; }

    /// <summary>The player never decides.</summary>
    public bool IsSilent { get; init; }

    public int Games { get; private set; }

    /// <summary>The number of rounds in the finished games.</summary>
    public int Rounds { get; private set; }

    public int ScoreDifferences { get; private set; }
    public long ChipsDifference => balances.Difference;

    /// <summary>A hash of all messages of the games, without chips.</summary>
    public string Digest => Convert.ToHexStringLower(messages.GetCurrentHash()[..8]);

    /// <summary>The response time of the server to each decision, in milliseconds.</summary>
    public List<double> Answers { get; } = [];

    public async Task Enter()
    {
        ticket = await target.SignIn(device);
        connection = await GameConnection.Open(ticket);
        var user = (await connection.Next<LoginResponse>()).user!;
        own = new(user.userId, user.level) { Chips = user.chips };
        balances = new(own);
    }

    /// <summary>Opens a table and waits for the first question. The game waits for the answer, so that others can join.</summary>
    public async Task Open()
    {
        await AskForTable();
        while (!IsAsked) await Receive();
    }

    public async Task AskForTable()
    {
        foreach (var request in mode.RequestsForTable) await connection.Send(request);
    }

    /// <summary>Receives what has arrived, without waiting for more.</summary>
    public async Task ReceiveAvailable()
    {
        while (connection.HasData) await Receive();
    }

    public async Task Watch(SocketPlayer friend)
    {
        await Befriend(friend);
        await connection.Send(new JoinFriendRequest(friend.ticket.User));
        while (table is null) await Receive();
        RuleException.Require(table.IsPlayer == 0 && table.spectators!.Exists(watcher => watcher.longUID == ticket.User));
    }

    // If both send a request, they become friends at once.
    async Task Befriend(SocketPlayer other)
    {
        await connection.Send(new AddFriendRequest(other.User));
        await other.connection.Send(new AddFriendRequest(User));
        while (!isFriend) await Receive();
    }

    /// <param name="view">The seat, counted from the friend's as a watcher's client does.</param>
    public async Task Sit(SocketPlayer friend, int view)
    {
        await connection.Send(new SitRequest(view));
        while (seat is Watching) await Receive();
        RuleException.Require(seat == (friend.seat + view) % 4);
    }

    /// <summary>Plays until it is finished, or until the seat is lost.</summary>
    public async Task Play(Func<bool> isFinished)
    {
        while (table is not null && !isFinished())
        {
            if (IsAsked && !IsSilent) await Decide();
            var message = await Receive();
            if (mode.IsPractice && message is RoundResultResponse or GameResultResponse) await connection.Send(new ContinuePracticeRequest());
            if (DropsConnection && IsAsked == board.IsMine && IsCutAfter(message)) await Reconnect();
        }
    }

    /// <summary>Sends an invalid request.</summary>
    /// <returns>True if the server has accepted it, or something else in its place, as a decision.</returns>
    public async Task<bool> Try(Request request)
    {
        int before = Answers.Count;
        await connection.Send(request);
        await connection.Send(new UserSettingsRequest(update: false));
        while (await Receive() is not UserSettingsResponse) { }
        return Answers.Count > before;
    }

    /// <summary>Leaves the table, even during a game.</summary>
    public async Task Leave()
    {
        if (table is not null) await connection.Send(new LeaveTableRequest());
        while (table is not null) await Receive();
    }

    public async Task Decide()
    {
        IsAsked = false;
        unanswered = 0;
        since = Stopwatch.GetTimestamp();
        foreach (var request in choices.For(board, mode))
        {
            if (request is ThrowCardRequest) board.Play();
            await connection.Send(request);
        }
    }

    public void Dispose()
    {
        connection?.Dispose();
        messages.Dispose();
    }
}
