namespace Quellin.Protocol;

/// <summary>Prevents that a request is repeated before the server has answered, or for a second.</summary>
public sealed class ThrottleService(TimeProvider clock)
{
    static readonly TimeSpan threshold = TimeSpan.FromSeconds(1);

    static readonly HashSet<int> throttled =
    [
        joinTableCommand, joinRoomCommand, leaveRoomCommand, leaveTableCommand, playNowCommand, createTableCommand, throwCardCommand,
        userProfileCommand, inviteUserCommand, inviteListCommand, sitCommand, acceptInvitationCommand
    ];

    /// <summary>When each unanswered request was sent. Requests and responses come from different threads.</summary>
    readonly Dictionary<int, long> waiting = [];

    public bool IsEnabled(int id)
    {
        lock (waiting) return !waiting.TryGetValue(id, out var since) || clock.GetElapsedTime(since) > threshold;
    }

    public void RequestSent(int id)
    {
        if (!throttled.Contains(id)) return;
        lock (waiting) waiting[id] = clock.GetTimestamp();
    }

    public void ResponseReceived(int id)
    {
        lock (waiting)
        {
            waiting.Remove(id);
            if (id != joinTableCommand) return;
            waiting.Remove(sitCommand); // requests for a seat have no answers of their own
            waiting.Remove(acceptInvitationCommand);
        }
    }

    /// <summary>Called when the requests won't be answered any more: the connection is lost, or the player has signed in again.</summary>
    public void Reset()
    {
        lock (waiting) waiting.Clear();
    }
}
