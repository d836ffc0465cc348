using System.Globalization;
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The form for reporting a player. If he has cheated, the player first selects how.</summary>
sealed class ProfileReport : Node
{
    const int CheatingIndex = 0, ShortestMessage = 5, LongestMessage = 500;
    const float OptionHeight = 54, OptionStep = 66;

    static readonly string[] Reasons = ["Cheating", "Insults", "Offensive name", "Spam", "Something else"];
    static readonly string[] CheatNames = ["Tells their partner their cards", "Teams up with opponents", "Loses on purpose",
        "Uses a bot"];

    readonly DropDown reason;
    readonly Node cheatPage, messagePage;
    readonly ToggleGroup cheatOptions = new();
    readonly DrawnButton selectedCheat;
    readonly TextField text;
    readonly Button send;
    readonly Label localNotice = new("Saved on this computer only.", Text.Small, Palette.Clay);
    int cheat; // the number of the selected option, starting at 1; 0 for none

    public ProfileReport(Vector2 size)
    {
        Size = size;
        Add(new Label("Reason", Text.Label, Palette.Ink), Place.TopLeft(0, 12) with { Pivot = new(0, 0.5f) });
        messagePage = Add(new Node(), Place.All());
        cheatPage = Add(new Node(), Place.All());
        cheatPage.Add(new Label("How?", Text.Label, Palette.Ink), Place.TopLeft(0, 112) with { Pivot = new(0, 0.5f) });
        for (int i = 0; i < CheatNames.Length; i++) AddCheatOption(i);
        selectedCheat = new(size.X, 46, (canvas, area, _) => Options.Given(canvas, area, CheatNames[Math.Max(0, cheat - 1)]), ClearCheat);
        messagePage.Add(selectedCheat, Place.Top(96).ByEdge);
        text = messagePage.Add(new TextField("What happened?", changed: OnTextChanged) { MultiLine = true, MaxLength = LongestMessage });
        send = messagePage.Add(new Button("Send report", Kind.Go, Send) { Size = new(220, 62) }, Place.BottomRight(0, 0).ByEdge);
        messagePage.Add(localNotice, Place.BottomLeft(0, 31) with { Pivot = new(0, 0.5f) });
        reason = Add(new DropDown(Reasons, _ => ClearCheat()) { Size = new(size.X, 50) }, Place.Top(34).ByEdge);
        Reset();
    }

    /// <summary>
    /// Raised with the number of the reason, the number of the way in which the player has cheated (0 for other reasons), and the message.
    /// </summary>
    public event Action<string, string, string>? Sent;

    /// <summary>True if reports are stored on the player's own computer. Then the form says so.</summary>
    public bool StaysHere { set => localNotice.Active = value; }

    public void Reset()
    {
        reason.Selected = CheatingIndex;
        text.Text = "";
        send.Usable = false;
        ClearCheat();
    }

    void AddCheatOption(int index)
    {
        var option = new Option(CheatNames[index], cheatOptions, isOn =>
        {
            if (isOn) SelectCheat(index + 1);
        });
        option.Size = new(Size.X, OptionHeight);
        cheatPage.Add(option, Place.Top(136 + index * OptionStep).ByEdge);
    }

    void SelectCheat(int cheat)
    {
        this.cheat = cheat;
        LayOut();
    }

    void ClearCheat()
    {
        cheatOptions.Clear();
        SelectCheat(0);
    }

    void LayOut()
    {
        bool mustSelectCheat = reason.Selected == CheatingIndex && cheat == 0;
        cheatPage.Active = mustSelectCheat;
        messagePage.Active = !mustSelectCheat;
        selectedCheat.Active = cheat > 0;
        selectedCheat.Redraw();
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
        Sent?.Invoke(Number(reason.Selected + 1), Number(cheat), text.Text);
    }

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
