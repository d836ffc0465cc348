/*
 * Builds a side panel in one of two forms: a title above a single list, or tabs above chat, emoji
 * and people. Both constructors fill the same array of sections, which AddSections lays on top of
 * each other below the header. In the form with tabs, Choose keeps only the selected section
 * active. A button in the header switches the chat setting and takes its look from it.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Chat, emoji and the list of people at the table. At the practice table there is only the list.</summary>
public sealed class SocialPanel : SidePanel
{
    const float Header = 62;

    /// <summary>
    /// The order has to match the sections in the constructor with tabs, because Choose uses the
    /// index of the tab for them.
    /// </summary>
    static readonly string[] Names = ["Chat", "Emoji", "Players"];

    readonly Node[] sections;

    public SocialPanel(PlayersScroller players) : base(430)
    {
        Duration = 0.27f;
        Body.Add(new Label("Players", Text.Title, Palette.Paper), Place.TopLeft(4, 26) with { Pivot = new(0, 0.5f) });
        sections = [players];
        AddSections();
    }

    public SocialPanel(ChatView chat, EmojiPanel emojis, PlayersPanel players, SwitchedSettings settings, CloseSocialPanelSignal close)
        : base(430)
    {
        Duration = 0.27f;
        // Must be set before AddSections and Choose, which both go through this array.
        sections = [chat, emojis, players];
        AddSections();
        Body.Add(new TabBar(Names, Choose) { Size = new(272, 48) }, Place.TopLeft(0, 2).ByEdge);
        Body.Add(new ChatSwitch(settings.Chat), Place.TopRight(86, 26));
        // The sections share one place, so the two others have to be hidden from the start.
        Choose(0);
        this.Listen(close, Close);
    }

    void AddSections()
    {
        foreach (var section in sections)
        {
            Body.Add(section, size =>
            {
                section.Size = new(size.X, size.Y - Header);
                return Place.Bottom(0).ByEdge;
            });
        }
    }

    void Choose(int index)
    {
        for (int i = 0; i < sections.Length; i++) sections[i].Active = i == index;
    }

    /// <summary>It is refreshed whenever it becomes visible, because the table's settings have a switch for the chat, too.</summary>
    sealed class ChatSwitch : Button
    {
        readonly Setting chat;

        public ChatSwitch(Setting chat) : base(Look.Icon.Chat)
        {
            this.chat = chat;
            Name = "Chat on or off";
            Clicked += Toggle;
        }

        protected override void OnEnable()
        {
            base.OnEnable();
            Refresh();
        }

        void Toggle()
        {
            // Flips the stored value rather than a copy in the button, so a change made elsewhere
            // is taken into account.
            chat.Write(!chat.Read());
            Refresh();
        }

        void Refresh()
        {
            bool isOn = chat.Read();
            Kind = isOn ? Kind.Secondary : Kind.Danger;
            Hint = isOn ? "Mute the chat" : "Unmute the chat";
        }
    }
}
