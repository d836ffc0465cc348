using System.Diagnostics;
using System.Security.Cryptography;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>A player on a bare socket: judges whatever he hears, and decides when he is asked.</summary>
/// <param name="album">Where those at the same table compare what they see. Nothing: there is nobody to compare with.</param>
sealed partial class Guest(House house, Mode mode, string device, int seed, Album? album = null) : IDisposable
{
    const int Watching = -1;

    readonly Choices choices = new(new(seed));
    readonly IncrementalHash story = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    Ticket ticket = null!;
    Line line = null!;
    Board board = null!;
    int seat = Watching;
    int unanswered;
    bool isFriend;
    long since;

    public long User => ticket.User;
    public (long Sent, long Received) Traffic => line.Traffic;
    public GameDataUpdate Game => board.Game;

    /// <summary>The game waits for this player.</summary>
    public bool IsAsked { get; private set; }

    /// <summary>Never decides.</summary>
    public bool IsSilent { get; init; }

    public int Games { get; private set; }

    /// <summary>In the games that have ended.</summary>
    public int Rounds { get; private set; }

    public int ScoreDifferences { get; private set; }
    public long ChipsDifference => purses.Difference;

    /// <summary>Stands for all that has happened at the table, but for chips.</summary>
    public string Digest => Convert.ToHexStringLower(story.GetCurrentHash()[..8]);

    /// <summary>How many milliseconds the server took to carry out each decision.</summary>
    public List<double> Answers { get; } = [];

    public async Task Enter()
    {
        ticket = await house.Enroll(device);
        line = await Line.Open(ticket);
        var user = (await line.Next<LoginResponse>()).user!;
        purses = new(own = new(user.userId, user.level) { Chips = user.chips });
    }

    /// <summary>Opens a table and waits for the first question. Until that is answered the game stands still, and others can come.</summary>
    public async Task Open()
    {
        await AskForTable();
        while (!IsAsked) await Hear();
    }

    public async Task AskForTable()
    {
        foreach (var request in mode.Way) await line.Send(request);
    }

    /// <summary>Hears what has come by now, and waits for nothing.</summary>
    public async Task CatchUp()
    {
        while (line.HasNews) await Hear();
    }

    public async Task Watch(Guest friend)
    {
        await Befriend(friend);
        await line.Send(new JoinFriendRequest(friend.ticket.User));
        while (table is null) await Hear();
        Complaint.Unless(table.IsPlayer == 0 && table.spectators!.Exists(watcher => watcher.longUID == ticket.User));
    }

    // Two requests that cross make them friends at once.
    async Task Befriend(Guest other)
    {
        await line.Send(new AddFriendRequest(other.User));
        await other.line.Send(new AddFriendRequest(User));
        while (!isFriend) await Hear();
    }

    /// <param name="view">A seat as a watcher's client counts it: from that of the friend.</param>
    public async Task Sit(Guest friend, int view)
    {
        await line.Send(new SitRequest(view));
        while (seat is Watching) await Hear();
        Complaint.Unless(seat == (friend.seat + view) % 4);
    }

    /// <summary>Plays until it is enough, or until the seat is lost.</summary>
    public async Task Play(Func<bool> isEnough)
    {
        while (table is not null && !isEnough())
        {
            if (IsAsked && !IsSilent) await Decide();
            var message = await Hear();
            if (mode.IsPractice && message is RoundResultResponse or GameResultResponse) await line.Send(new ContinuePracticeRequest());
            if (HasBadLine && IsAsked == board.IsMine && IsCutAfter(message)) await Return();
        }
    }

    /// <summary>Sends something odd. True: the server has taken it, or something in its place, for a decision.</summary>
    public async Task<bool> Try(Request request)
    {
        int before = Answers.Count;
        await line.Send(request);
        await line.Send(new UserSettingsRequest(update: false));
        while (await Hear() is not UserSettingsResponse) { }
        return Answers.Count > before;
    }

    /// <summary>Quits whatever goes on.</summary>
    public async Task Leave()
    {
        if (table is not null) await line.Send(new LeaveTableRequest());
        while (table is not null) await Hear();
    }

    public async Task Decide()
    {
        (IsAsked, unanswered, since) = (false, 0, Stopwatch.GetTimestamp());
        foreach (var request in choices.For(board, mode))
        {
            if (request is ThrowCardRequest) board.Play();
            await line.Send(request);
        }
    }

    public void Dispose()
    {
        line?.Dispose();
        story.Dispose();
    }
}
