using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>A short message with one or two buttons; each closes it. The back key does the same as the left button, or as the only one.</summary>
public class MessagePopup : Popup
{
    const float Gap = 12; // between the buttons

    readonly Action? leave;
    readonly Label message;

    public MessagePopup(string title, string text, string confirm, Action? onConfirm = null,
        string refuse = "", Action? onRefuse = null, Kind kind = Kind.Go) : base(title, 640, 316, closes: false)
    {
        leave = refuse == "" ? onConfirm : onRefuse;
        message = Paper.Add(new Label(text, Text.Message, width: Paper.Size.X, align: Align.Center), Place.Center(0, 38));
        float half = (Paper.Size.X - Gap) / 2;
        Confirm = Paper.Add(new Button(confirm, kind, () => Answer(onConfirm)) { Size = new(half, 64) }, Place.BottomRight(0, 0).ByEdge);
        if (refuse != "") Paper.Add(new Button(refuse, Kind.Secondary, () => Answer(onRefuse)) { Size = new(half, 64) }, Place.BottomLeft(0, 0).ByEdge);
        else
        {
            Confirm.Size = new(280, 64);
            Confirm.Place = Place.Bottom(0).ByEdge;
        }
        BalanceLines();
    }

    public Button Confirm { get; }

    /// <summary>The buttons don't close the popup, because there is nothing behind it that the player could use.</summary>
    public bool Stays { get; init; }

    /// <summary>Shows a text with tags. Text that players wrote belongs into the values.</summary>
    public void Write(string markup, params string[] values)
    {
        message.Show(markup, values);
        BalanceLines();
    }

    protected override void Leave() => Answer(leave);

    void Answer(Action? action)
    {
        if (!Stays) Dismiss();
        action?.Invoke();
    }

    // Makes all lines about equally long, so that no single word is left on the last one.
    void BalanceLines()
    {
        message.Size = new(Paper.Size.X, message.Size.Y);
        int lines = message.LineCount;
        while (message.LineCount == lines && message.Size.X > Paper.Size.X / 2) message.Size -= new Vector2(12, 0);
        if (message.LineCount > lines) message.Size += new Vector2(12, 0);
    }
}
