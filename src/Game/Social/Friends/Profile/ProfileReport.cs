/*
 * Lets the player choose a reason, describe what happened and send it. For cheating, a page with
 * the possible ways comes first; choosing one replaces it with the message page, where a button
 * shows the choice and takes it back when clicked. Each input goes straight into the current
 * ReportDraft, and LayOut derives the visible parts from the reason and draft.Cheat. Cheats count
 * from 1 there, since 0 means that none is selected.
 */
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
    /// <summary>
    /// CheatingIndex is the position of "Cheating" in Reasons, so both must change together. The
    /// lengths count characters of the message.
    /// </summary>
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
    /// <summary>
    /// Never null, because the constructor's callbacks and the drawing of selectedCheat read it
    /// before a caller has supplied a draft.
    /// </summary>
    ReportDraft draft = new();

    public ProfileReport(Vector2 size)
    {
        Size = size;
        Add(new Label("Reason", Text.Label, Palette.Ink), Place.TopLeft(0, 12) with { Pivot = new(0, 0.5f) });
        messagePage = Add(new Node(), Place.All());
        cheatPage = Add(new Node(), Place.All());
        cheatPage.Add(new Label("How?", Text.Label, Palette.Ink), Place.TopLeft(0, 112) with { Pivot = new(0, 0.5f) });
        for (int i = 0; i < CheatNames.Length; i++) AddCheatOption(i);
        // Draws the name for the number, which counts from 1: Cheat 2 gives CheatNames[1].
        // Math.Max keeps the index at 0 when nothing is selected.
        selectedCheat = new(size.X, 46, (canvas, area, _) => Options.Given(canvas, area, CheatNames[Math.Max(0, draft.Cheat - 1)]), ClearCheat);
        messagePage.Add(selectedCheat, Place.Top(96).ByEdge);
        text = messagePage.Add(new TextField("What happened?", changed: OnTextChanged) { MultiLine = true, MaxLength = LongestMessage });
        send = messagePage.Add(new Button("Send report", Kind.Go, Send) { Size = new(220, 62) }, Place.BottomRight(0, 0).ByEdge);
        messagePage.Add(localNotice, Place.BottomLeft(0, 31) with { Pivot = new(0, 0.5f) });
        reason = Add(new DropDown(Reasons, SelectReason) { Size = new(size.X, 50) }, Place.Top(34).ByEdge);
        Show(draft);
    }

    /// <summary>
    /// Raised with the number of the reason, the number of the way in which the player has cheated (0 for other reasons), and the message.
    /// </summary>
    public event Action<string, string, string>? Sent;

    /// <summary>True if reports are stored on the player's own computer. Then the form says so.</summary>
    public bool StaysHere { set => localNotice.Active = value; }

    /// <summary>Continues with this draft. The player's input is stored in it at once.</summary>
    public void Show(ReportDraft draft)
    {
        // Comes first, because the setters and methods below write into the current draft and
        // would otherwise change the previous player's.
        this.draft = draft;
        int cheat = draft.Cheat; // is cleared by the next lines
        reason.Selected = draft.Reason;
        ClearCheat();
        SelectCheat(cheat);
        text.Text = draft.Text;
        send.Usable = IsLongEnough(text.Text);
    }

    void AddCheatOption(int index)
    {
        var option = new Option(CheatNames[index], cheatOptions, isOn =>
        {
            // Reacts only to switching on. Switching off needs nothing here, since ClearCheat sets
            // the number to 0 itself.
            if (isOn) SelectCheat(index + 1);
        });
        option.Size = new(Size.X, OptionHeight);
        cheatPage.Add(option, Place.Top(136 + index * OptionStep).ByEdge);
    }

    void SelectReason(int index)
    {
        draft.Reason = index;
        // A way of cheating belongs to one choice of reason, so a new reason starts without one.
        ClearCheat();
    }

    void SelectCheat(int cheat)
    {
        draft.Cheat = cheat;
        LayOut();
    }

    void ClearCheat()
    {
        cheatOptions.Clear();
        SelectCheat(0);
    }

    void LayOut()
    {
        bool mustSelectCheat = reason.Selected == CheatingIndex && draft.Cheat == 0;
        cheatPage.Active = mustSelectCheat;
        messagePage.Active = !mustSelectCheat;
        selectedCheat.Active = draft.Cheat > 0;
        selectedCheat.Redraw();
        // The text field moves down to make room for the selected cheat. The 76 below it hold the
        // 62 high button and a gap of 14: at a height of 500 the field gets 270 with a cheat and
        // 328 without.
        float top = draft.Cheat > 0 ? 154 : 96;
        text.Size = new(Size.X, Size.Y - top - 76);
        text.Place = Place.Top(top).ByEdge;
    }

    void OnTextChanged(string value)
    {
        // If emojis were removed, the plain text goes back into the field and this call stores
        // nothing. Only a value that is already plain reaches the draft.
        string plain = Utils.StripEmojis(value);
        if (plain != value)
        {
            text.Text = plain;
            return;
        }
        draft.Text = plain;
        send.Usable = IsLongEnough(plain);
    }

    void Send()
    {
        // Switched off before the event, so that a second click can't send the same report again.
        // A change of the text or a new draft enables it.
        send.Usable = false;
        // Reasons are sent counting from 1, so "Spam" at index 3 goes out as "4".
        Sent?.Invoke(Number(reason.Selected + 1), Number(draft.Cheat), text.Text.Trim());
    }

    /// <summary>
    /// Surrounding spaces don't count, as Send trims them too: "  abc  " has 3 characters and is
    /// too short.
    /// </summary>
    static bool IsLongEnough(string text) => text.Trim().Length >= ShortestMessage;

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
