/*
 * Shows a request and lets the player send or cancel it. If recipients are given, it only
 * describes the request and Send is usable at once; otherwise it lists the friends, and Send needs
 * at least one tick. The dialog itself feeds the list: FillRow loads a reused row from the friends
 * and the ticked ids, and a click on a row goes through Tick, which changes the ids and refills
 * the list.
 */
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
    /// <summary>
    /// The ticks are kept here by id and not in the rows, because a row is reused for other
    /// friends.
    /// </summary>
    readonly HashSet<string> ticked = [];
    readonly Button send;
    readonly RowList? list;

    /// <param name="friends">The player selects among them if the request has no recipients.</param>
    public FacebookRequestDialog(AppRequest request, List<FacebookUser> friends) :
        base(request.Title, 620, request.To.Count > 0 ? 330 : 560, closes: false)
    {
        recipients = request.To.Count;
        this.friends = friends;
        var size = Paper.Size;
        Paper.Add(new Label(request.Message, Text.Message, width: size.X, align: Align.Center), Place.Top(34));
        Paper.Add(new Label("This is a stand-in. Nobody will receive it.", Text.Small, Palette.Clay), Place.Top(82));
        float half = (size.X - Gap) / 2;
        send = Paper.Add(new Button("Send", Kind.Go, Send) { Size = new(half, 64) }, Place.BottomRight(0, 0).ByEdge);
        Paper.Add(new Button("Cancel", Kind.Secondary, Leave) { Size = new(half, 64) }, Place.BottomLeft(0, 0).ByEdge);
        if (recipients > 0) Paper.Add(new Label(Describe(request), Text.Label), Place.Top(120));
        else if (friends.Count == 0) Paper.Add(new Label("Nobody else has signed in here yet.", Text.Body), Place.Center());
        else list = Paper.Add(new RowList(this, new Vector2(size.X, size.Y - 190)), Place.Top(106).ByEdge);
        Check();
    }

    /// <summary>Raised with the ids of the selected friends.</summary>
    public event Action<string[]>? Sent;

    public int RowCount => friends.Count;

    public float RowSize(int index) => RowHeight;

    public Node FillRow(int index, RowList list)
    {
        // A reused row may still hold another friend, so Show has to replace everything that its
        // drawing and its click use.
        var row = list.Reuse(() => new Row(Tick));
        row.Show(friends[index], ticked.Contains(friends[index].id ?? ""));
        return row;
    }

    static string Describe(AppRequest request)
    {
        string to = request.To.Count == 1 ? "1 friend" : $"{request.To.Count} friends";
        // For two recipients, an AskFor object with the id "coin" gives "Asks 2 friends for coin",
        // and a request without an object gives "To 2 friends".
        return request.Object switch
        {
            null => $"To {to}",
            { Action: OGActionType.Send, Id: var id } => $"Sends {id} to {to}",
            { Action: OGActionType.AskFor, Id: var id } => $"Asks {to} for {id}"
        };
    }

    void Tick(FacebookUser friend)
    {
        string id = friend.id ?? "";
        // Remove returns false if the id wasn't there, so one click ticks the friend and the next
        // one unticks him.
        if (!ticked.Remove(id)) ticked.Add(id);
        list?.Refill();
        Check();
    }

    void Check() => send.Usable = recipients > 0 || ticked.Count > 0;

    void Send()
    {
        Dismiss();
        // Holds only what was ticked here. If the request came with recipients the array is empty,
        // and the handler has to take them from the request.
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

        /// <summary>
        /// FillRow calls Show before it hands out a row, so the friend is set by the time of a
        /// click.
        /// </summary>
        protected override void Click() => tick(friend!);

        protected override void Draw(SKCanvas canvas)
        {
            Toggles.Check(canvas, Brush.Around(28, Area.MidY, 14), isTicked);
            Text.Draw(canvas, Name, 58, Area.MidY, Text.Body, Palette.Ink);
        }
    }
}
