/*
 * Joins the page of one emoji set with the footer of sets, and swaps both for a text while chat is
 * off in the settings. On enabling and on each catalogue change the footer chooses a set, and the
 * panel hands it to the page.
 */
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The emoji of one set, and all sets below.</summary>
public sealed class EmojiPanel : Node
{
    internal const string MuteText = "Your chat is muted.\n Use the\"Unmute\" button\nto turn the chat on.";

    readonly SettingsModel settings;
    readonly EmojiSetView setView;
    readonly EmojiFooter footer;
    readonly Label muteText;

    public EmojiPanel(SettingsModel settings, EmojiSetView setView, EmojiFooter footer, UserSettingsRequestSignal settingsChanged,
        CashItemsChangedSignal catalogueChanged)
    {
        this.settings = settings;
        this.setView = Add(setView, Place.All());
        this.footer = Add(footer, Place.Bottom(0).ByEdge);
        muteText = Add(new Label(MuteText, Text.Message, Palette.Paper, width: 340, align: Align.Center), Place.Center(0, 40));
        this.Listen(settingsChanged, _ => ToggleMute());
        this.Listen(catalogueChanged, Refresh);
    }

    protected override void OnEnable()
    {
        ToggleMute();
        Refresh();
    }

    void Refresh()
    {
        // Choose marks the emoji as shown, so it must not run before the panel is awake. If it
        // returns null, the page keeps what it had.
        if (Awake && footer.Choose() is { } set) setView.SetData(set);
    }

    void ToggleMute()
    {
        muteText.Active = !settings.Chat;
        setView.Active = footer.Active = settings.Chat;
    }
}
