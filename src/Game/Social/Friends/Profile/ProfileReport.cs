using System.Globalization;
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Where a player writes what somebody has done. For cheating he chooses first in which way.</summary>
sealed class ProfileReport : Node
{
    const int CheatingIndex = 0, ShortestMessage = 5, LongestMessage = 500;
    const float WayHeight = 54, WayStep = 66;

    static readonly string[] Reasons = ["Cheating", "Insults", "Offensive name", "Spam", "Something else"];
    static readonly string[] Ways = ["Tells the partner about cards", "Plays together with opponents", "Loses on purpose",
        "Lets a program play"];

    readonly DropDown reason;
    readonly Node ways, message;
    readonly ToggleGroup way = new();
    readonly DrawnButton given;
    readonly TextField text;
    readonly Button send;
    readonly Label place = new("Kept on this computer.", Text.Small, Palette.Clay);
    int cheat; // from 1; 0 for none

    public ProfileReport(Vector2 size)
    {
        Size = size;
        Add(new Label("Reason", Text.Label, Palette.Ink), Place.TopLeft(0, 12) with { Pivot = new(0, 0.5f) });
        message = Add(new Node(), Place.All());
        ways = Add(new Node(), Place.All());
        ways.Add(new Label("In which way?", Text.Label, Palette.Ink), Place.TopLeft(0, 112) with { Pivot = new(0, 0.5f) });
        for (int i = 0; i < Ways.Length; i++) AddWay(i);
        given = message.Add(new DrawnButton(size.X, 46, (canvas, area, _) =>
            Options.Given(canvas, area, Ways[Math.Max(0, cheat - 1)]), TakeBack), Place.Top(96).ByEdge);
        text = message.Add(new TextField("What has happened?", changed: OnTextChanged) { MultiLine = true, MaxLength = LongestMessage });
        send = message.Add(new Button("Send report", Kind.Go, Send) { Size = new(220, 62) }, Place.BottomRight(0, 0).ByEdge);
        message.Add(place, Place.BottomLeft(0, 31) with { Pivot = new(0, 0.5f) });
        reason = Add(new DropDown(Reasons, _ => TakeBack()) { Size = new(size.X, 50) }, Place.Top(34).ByEdge);
        Reset();
    }

    /// <summary>The reason and the way, both counted from 1 (0: no way), and what the player wrote.</summary>
    public event Action<string, string, string>? Sent;

    /// <summary>The reports stay with the player's own server.</summary>
    public bool StaysHere { set => place.Active = value; }

    public void Reset()
    {
        reason.Selected = CheatingIndex;
        text.Text = "";
        send.Usable = false;
        TakeBack();
    }

    void AddWay(int index)
    {
        var option = new Option(Ways[index], way, isOn =>
        {
            if (isOn) Choose(index + 1);
        });
        option.Size = new(Size.X, WayHeight);
        ways.Add(option, Place.Top(136 + index * WayStep).ByEdge);
    }

    void Choose(int cheat)
    {
        this.cheat = cheat;
        LayOut();
    }

    void TakeBack()
    {
        way.Clear();
        Choose(0);
    }

    void LayOut()
    {
        bool isAsked = reason.Selected == CheatingIndex && cheat == 0;
        ways.Active = isAsked;
        message.Active = !isAsked;
        given.Active = cheat > 0;
        given.Redraw();
        float top = cheat > 0 ? 154 : 96;
        text.Size = new(Size.X, Size.Y - top - 76);
        text.Place = Place.Top(top).ByEdge;
    }

    void OnTextChanged(string value)
    {
        string plain = Utils.StripEmojis(value);
        if (plain != value) text.Text = plain;
        else send.Usable = value.Length >= ShortestMessage;
    }

    void Send()
    {
        send.Usable = false;
        Sent?.Invoke(Number(reason.Selected + 1), Number(reason.Selected == CheatingIndex ? cheat : 0), text.Text);
    }

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
