using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The chat panel: messages, phrases to send with one click, and a text field.</summary>
public sealed class ChatView : Node
{
    public const int LongestMessage = 120;

    const float MuteAnimationDuration = 0.369f;

    readonly ChatScroller chatScroller = new();
    readonly ChatPreScroller chatPreScroller;
    readonly Node inputFooter = new();
    readonly TextField textInputField;
    readonly Button inputFieldButton;
    readonly Label mutedText;
    bool isBanned;

    public ChatView(Preferences preferences)
    {
        chatPreScroller = new(preferences);
        textInputField = new("Say something", changed: TakeOutEmojis) { MaxLength = LongestMessage };
        inputFieldButton = new(Icon.Forward, Kind.Go, Send) { Name = "Send" };
        mutedText = new("", Text.Message, Palette.Paper, width: 340, align: Align.Center);
        Add(chatScroller, Fit);
        Add(mutedText, Place.Center(0, 40));
        Add(chatPreScroller, Place.Bottom(68).ByEdge);
        Add(inputFooter, Place.All());
        inputFooter.Add(textInputField, size => Fit(textInputField, size.X - 62));
        inputFooter.Add(inputFieldButton, Place.BottomRight(26, 25));
        textInputField.Entered += Send;
        chatPreScroller.Said += phrase => Say(phrase, isWritten: false);
        chatPreScroller.EditModeChanged += EditModeChanged;
    }

    /// <summary>Raised when the panel becomes visible.</summary>
    public event Action? Opened;

    /// <summary>
    /// Raised when the player sends a message, with true if he has written it himself. It is shown when the server has returned it.
    /// </summary>
    public event Action<string, bool>? Said;

    public void ShowHistory(IEnumerable<ChatItem> items) => chatScroller.SetData(items);

    /// <param name="reason">Why there is no chat; null if there is one.</param>
    public void SetMuted(string? reason, bool animate)
    {
        bool isOpen = reason == null;
        mutedText.Text = reason ?? "";
        mutedText.Active = !isOpen;
        chatScroller.Active = isOpen;
        foreach (var part in (Node[])[chatPreScroller, inputFooter])
        {
            part.Touchable = isOpen;
            part.KillMotions();
            if (animate) part.FadeTo(isOpen ? 1 : 0, MuteAnimationDuration);
            else part.Alpha = isOpen ? 1 : 0;
        }
    }

    /// <param name="ban">The remaining time of the player's chat ban; null if he may write.</param>
    public void SetBanned(string? ban)
    {
        if (ban == null && !isBanned) return; // the field may contain a text that the player is writing
        isBanned = ban != null;
        chatPreScroller.Usable = textInputField.Usable = inputFieldButton.Usable = !isBanned;
        textInputField.Color = isBanned ? Palette.Loss : Palette.Ink;
        textInputField.Text = ban ?? "";
    }

    /// <summary>Puts a message that wasn't sent back into the field, before what the player has written since.</summary>
    public void GiveBack(string text)
    {
        if (!isBanned) textInputField.Text = $"{text} {textInputField.Text}".TrimStart();
    }

    protected override void OnEnable() => Opened?.Invoke();

    void EditModeChanged(bool isEditing) => chatScroller.Active = inputFooter.Active = !isEditing;

    void TakeOutEmojis(string text) => textInputField.Text = Utils.StripEmojis(text);

    void Send()
    {
        if (isBanned) return;
        string text = textInputField.Text.Trim();
        int length = MeasureMessage(text);
        textInputField.Text = text[length..].TrimStart();
        Say(text[..length].TrimEnd(), isWritten: true);
    }

    // Messages that weren't sent have returned to the field together, and may be too long for one.
    static int MeasureMessage(string text)
    {
        if (text.Length <= LongestMessage) return text.Length;
        int space = text.LastIndexOf(' ', LongestMessage);
        return space > 0 ? space : LongestMessage;
    }

    void Say(string text, bool isWritten)
    {
        if (!string.IsNullOrWhiteSpace(text)) Said?.Invoke(text, isWritten);
    }

    static Place Fit(TextField field, float width)
    {
        field.Size = new(width, 50);
        return Place.BottomLeft(0, 0).ByEdge;
    }

    Place Fit(System.Numerics.Vector2 size)
    {
        chatScroller.Size = size - new System.Numerics.Vector2(0, 282);
        return Place.Top(0).ByEdge;
    }
}
