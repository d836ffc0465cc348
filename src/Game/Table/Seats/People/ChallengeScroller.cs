/*
 * Lists players two to a row and sends invitations to them one at a time. Initialize fills both
 * lists, and the mode decides which of them the rows are read from. A click puts a player into the
 * queue; SendNext sends the invitation of the first one, fades his cell and schedules both his
 * removal and its own next call. That chain goes on until the queue is empty.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The players who can be invited, in two columns. An invited player is removed from the list.</summary>
public sealed class ChallengeScroller : Node, IRows
{
    /// <summary>
    /// FadeSeconds must stay shorter than InvitationInterval: RemoveFirst has to dequeue the player
    /// before SendNext looks at the queue again, or he would be invited twice.
    /// </summary>
    const float Gap = 12, FadeSeconds = 0.3f, InvitationInterval = 1.1f; // the server accepts one invitation a second

    internal static readonly string FriendsHint = $"You can invite friends in the lobby from level {QuellinConstants.LeastLevelForInvitations} on, "
        + $"{QuellinConstants.InviteNotificationDelay} seconds after they have signed in.";

    readonly InviteUserRequestSignal inviteSignal;
    readonly ProfilePictureHelper pictures;
    readonly RowList scroller;
    readonly Label nobody;
    readonly Queue<User> invited = []; // the first one is being sent
    /// <summary>
    /// After the last invitation, sends stays true until the interval is over. A click in that time
    /// only joins the queue, and the SendNext already scheduled picks it up.
    /// </summary>
    bool sends, isAwaiting;

    public ChallengeScroller(float width, InviteUserRequestSignal inviteSignal, ProfilePictureHelper pictures)
    {
        this.inviteSignal = inviteSignal;
        this.pictures = pictures;
        Size = new(width, 0);
        scroller = Add(new RowList(this, Size), Place.All());
        nobody = Add(new Label("", Text.Message, Palette.Clay, width, Align.Center) { Active = false });
    }

    public List<User> Friends { get; } = [];
    public List<User> Users { get; } = [];
    public bool IsFriendMode { get; private set; }

    /// <summary>
    /// Rounds up, so five players make (5 + 1) / 2 = 3 rows.
    /// </summary>
    int IRows.RowCount => (Shown.Count + 1) / 2;

    List<User> Shown => IsFriendMode ? Friends : Users;

    public void Initialize(IEnumerable<User> friends, IEnumerable<User> users)
    {
        isAwaiting = false;
        Friends.Clear();
        Friends.AddRange(friends);
        Users.Clear();
        Users.AddRange(users);
        Reload(keepPlace: false);
    }

    /// <summary>Called when a new list is being fetched. Until it arrives, the view doesn't say that there is nobody.</summary>
    public void AwaitList()
    {
        isAwaiting = true;
        nobody.Active = false;
    }

    public void SwitchMode(bool friends)
    {
        IsFriendMode = friends;
        Reload(keepPlace: false);
    }

    float IRows.RowSize(int index) => 130;

    Node IRows.FillRow(int index, RowList list)
    {
        var row = list.Reuse(() => new Row(this));
        row.Left.UpdateCell(Shown[2 * index], invited.Contains(Shown[2 * index]));
        // The last row may have only one player: with five, row 2 shows player 4 on the left, and
        // 5 > 5 is false, so the right cell is hidden. Reused rows need this set in both cases.
        row.Right.Active = Shown.Count > 2 * index + 1;
        if (row.Right.Active) row.Right.UpdateCell(Shown[2 * index + 1], invited.Contains(Shown[2 * index + 1]));
        return row;
    }

    void Reload(bool keepPlace)
    {
        nobody.Active = Shown.Count == 0 && !isAwaiting;
        nobody.Text = IsFriendMode ? $"None of your friends can come just now.\n{FriendsHint}" : "There is nobody to invite just now.";
        scroller.Reload(keepPlace);
    }

    void Invite(User user)
    {
        Stage!.IgnoreSecondClick(); // an invitation can't be taken back
        invited.Enqueue(user);
        scroller.Refill(); // disables his button
        if (!sends) SendNext();
    }

    void SendNext()
    {
        sends = invited.TryPeek(out var user);
        // An empty queue ends the chain; the next click starts it again through Invite.
        if (!sends) return;
        inviteSignal.Dispatch(user!.longUID);
        CellOf(user)?.FadeTo(0, FadeSeconds);
        After(FadeSeconds, RemoveFirst);
        After(InvitationInterval, SendNext);
    }

    void RemoveFirst()
    {
        var user = invited.Dequeue();
        // Determined before the removal, while he is still in the list. If the other tab is open
        // now, its single player may be somebody else, hence the second condition.
        bool isLast = Shown.Count == 1 && Shown.Contains(user);
        Friends.Remove(user);
        Users.Remove(user);
        Reload(keepPlace: true);
        // Has to follow Reload, which writes the general text.
        if (isLast) nobody.Text = "Everybody here has been invited.";
    }

    ChallengeCell? CellOf(User user)
    {
        int place = Shown.IndexOf(user);
        if (place < 0) return null; // he is on the other tab
        // Place 5 is in row 5 / 2 = 2, and 5 % 2 = 1 makes it the right cell. Without a row to
        // fade the result is null, and the removal still takes place.
        return scroller.RowAt(place / 2) is Row row ? place % 2 == 0 ? row.Left : row.Right : null;
    }

    sealed class Row : Node
    {
        public Row(ChallengeScroller list)
        {
            Left = Add(new ChallengeCell(list.pictures, list.Invite), Place.TopLeft(0, 0).ByEdge);
            Right = Add(new ChallengeCell(list.pictures, list.Invite), Place.TopRight(0, 0).ByEdge);
        }

        public ChallengeCell Left { get; }
        public ChallengeCell Right { get; }

        protected override void OnResize() => Left.Size = Right.Size = new((Size.X - Gap) / 2, 118);
    }
}
