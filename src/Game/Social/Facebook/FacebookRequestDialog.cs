using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// The Facebook stand-in's dialog for sending a request to friends. The player selects the recipients unless they are given.
/// </summary>
public sealed class FacebookRequestDialog : Popup, IRows
{
    const float Gap = 12, RowHeight = 48;

    readonly List<FacebookUser> friends;
    readonly int recipients;
    readonly HashSet<string> ticked = [];
    readonly Button send;
    readonly RowList? list;

    /// <param name="recipients">The number of given recipients; 0 if the player selects them.</param>
    public FacebookRequestDialog(string title, string message, int recipients, List<FacebookUser> friends) :
        base(title, 620, recipients > 0 ? 330 : 560, closes: false)
    {
        this.recipients = recipients;
        this.friends = friends;
        var size = Paper.Size;
        Paper.Add(new Label(message, Text.Message, width: size.X, align: Align.Center), Place.Top(34));
        Paper.Add(new Label("This is a stand-in: it reaches nobody.", Text.Small, Palette.Clay), Place.Top(82));
        float half = (size.X - Gap) / 2;
        send = Paper.Add(new Button("Send", Kind.Go, Send) { Size = new(half, 64) }, Place.BottomRight(0, 0).ByEdge);
        Paper.Add(new Button("Cancel", Kind.Secondary, Leave) { Size = new(half, 64) }, Place.BottomLeft(0, 0).ByEdge);
        if (recipients > 0) Paper.Add(new Label(recipients == 1 ? "To 1 friend" : $"To {recipients} friends", Text.Label), Place.Top(120));
        else if (friends.Count == 0) Paper.Add(new Label("Nobody else has signed in here yet.", Text.Body), Place.Center());
        else list = Paper.Add(new RowList(this, new Vector2(size.X, size.Y - 190)), Place.Top(106).ByEdge);
        Check();
    }

    /// <summary>Raised with the ids of the selected friends.</summary>
    public event Action<string[]>? Sent;
    public event Action? Cancelled;

    public int RowCount => friends.Count;

    public float RowSize(int index) => RowHeight;

    public Node FillRow(int index, RowList list)
    {
        var row = list.Reuse(() => new Row(Tick));
        row.Show(friends[index], ticked.Contains(friends[index].id ?? ""));
        return row;
    }

    protected override void Leave()
    {
        Dismiss();
        Cancelled?.Invoke();
    }

    void Tick(FacebookUser friend)
    {
        string id = friend.id ?? "";
        if (!ticked.Remove(id)) ticked.Add(id);
        list?.Refill();
        Check();
    }

    void Check() => send.Usable = recipients > 0 || ticked.Count > 0;

    void Send()
    {
        Dismiss();
        Sent?.Invoke([.. ticked]);
    }

    sealed class Row(Action<FacebookUser> tick) : Control
    {
        FacebookUser? friend;
        bool isTicked;

        public void Show(FacebookUser friend, bool isTicked)
        {
            this.friend = friend;
            this.isTicked = isTicked;
            Name = $"{friend.first_name} {friend.last_name}".Trim();
            Redraw();
        }

        protected override void Click() => tick(friend!);

        protected override void Draw(SKCanvas canvas)
        {
            Toggles.Check(canvas, Brush.Around(28, Area.MidY, 14), isTicked);
            Text.Draw(canvas, Name, 58, Area.MidY, Text.Body, Palette.Ink);
        }
    }
}
