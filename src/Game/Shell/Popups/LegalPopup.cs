using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>New terms, which the player has to accept before he can go on. The server writes the words.</summary>
public sealed class LegalPopup : MessagePopup
{
    public LegalPopup(LegalModel legal, Action accept) : base(legal.Texts.Title ?? "", legal.Texts.Message ?? "", legal.Texts.Button ?? "OK", accept)
    {
        HearsBackButton = false;
        Paper.Add(Link(legal.Texts.ToSButton, legal.ToSLink), Place.Center(-150, -38));
        Paper.Add(Link(legal.Texts.PpButton, legal.PpLink), Place.Center(150, -38));
    }

    static Label Link(string? words, string? address)
    {
        var label = new Label("", Text.Label, Palette.Bronze);
        label.Show("<link=\"page\"><u>{0}</u></link>", words ?? "");
        label.LinkClicked += _ => Browser.Open(address ?? "");
        return label;
    }
}
