using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>A short message with one or two answers; each closes it. The back key stands for the one at the left, or for the only one.</summary>
public class MessagePopup : Popup
{
    const float Inset = 34, Gap = 12; // the frame and its margin; between the buttons

    readonly Action? leave;
    readonly Label message;

    public MessagePopup(string title, string text, string confirm, Action? onConfirm = null,
        string refuse = "", Action? onRefuse = null, Kind kind = Kind.Go) : base(title)
    {
        Size = new(640, 316);
        leave = refuse == "" ? onConfirm : onRefuse;
        message = Add(new Label(text, Text.Message, width: Size.X - 2 * Inset, align: Align.Center), Place.Center(0, 28));
        float half = (Size.X - 2 * Inset - Gap) / 2, side = (half + Gap) / 2;
        Confirm = Add(new Button(confirm, kind, () => Answer(onConfirm)) { Size = new(refuse == "" ? 280 : half, 64) }, Place.Bottom(refuse == "" ? 0 : side, 66));
        if (refuse != "") Add(new Button(refuse, Kind.Secondary, () => Answer(onRefuse)) { Size = new(half, 64) }, Place.Bottom(-side, 66));
        Even();
    }

    public Button Confirm { get; }

    /// <summary>Shows a text with tags; what players wrote belongs into the values.</summary>
    public void Write(string markup, params string[] values)
    {
        message.Show(markup, values);
        Even();
    }

    protected override void Leave() => Answer(leave);

    void Answer(Action? deed)
    {
        Dismiss();
        deed?.Invoke();
    }

    // Lines of about equal length: no single word is left over.
    void Even()
    {
        ...
    }
}
