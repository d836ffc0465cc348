/*
 * Shows a text of unknown length in a scrolling view and fits the popup's height to it. The
 * constructor measures the text first, then sizes the view and the popup, and adds two links and
 * the accept button. The links open pages without dismissing the popup; only Accept dismisses it
 * here and then runs the callback.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>
/// New legal terms, which the player has to accept before he can continue. The text comes from the server and may be long.
/// </summary>
public sealed class LegalPopup : Popup
{
    const float Width = 640, AroundText = 287, MaxTextHeight = 264, Bar = 20;

    public LegalPopup(LegalModel legal, Action accept) : base(legal.Texts.Title ?? "", Width, AroundText, closes: false)
    {
        HandlesBackButton = false;
        var text = new Label(legal.Texts.Message ?? "", Text.Message, width: Paper.Size.X - 2 * Bar, align: Align.Center);
        // A text 100 high gives a view of 100 and a popup of 287 + 100 = 387. One of 900 is capped
        // at 264, so the popup stops at 551 and the text scrolls.
        var view = Paper.Add(new ScrollView(new(Paper.Size.X, Math.Min(text.Size.Y, MaxTextHeight))), Place.Top(32).ByEdge);
        view.Content.Size = new(view.Size.X, text.Size.Y);
        view.Content.Add(text);
        Size = new(Width, AroundText + view.Size.Y);
        Paper.Add(Link(legal.Texts.ToSButton, legal.ToSLink), Place.Bottom(-150, 108));
        Paper.Add(Link(legal.Texts.PpButton, legal.PpLink), Place.Bottom(150, 108));
        Paper.Add(new Button(legal.Texts.Button ?? "OK", Kind.Go, () => Accept(accept)) { Size = new(280, 64) }, Place.Bottom(0).ByEdge);
    }

    void Accept(Action accept)
    {
        Dismiss();
        accept();
    }

    Label Link(string? words, string? address)
    {
        var label = new Label("", Text.Label, Palette.Bronze);
        label.Show("<link=\"page\"><u>{0}</u></link>", words ?? "");
        // The link's id is ignored, because each label has one link and the handler holds its
        // address.
        label.LinkClicked += _ => Stage!.Browser.Open(address);
        return label;
    }
}
