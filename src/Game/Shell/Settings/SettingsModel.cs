using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// The player's settings. They are stored for each player in the preferences, which are the only copy in the game, and at the server.
/// </summary>
public sealed class SettingsModel
{
    const string LegalShown = "LegalShown_", TestServer = "IsTestServerKey";

    readonly Preferences preferences;
    readonly UserModel userModel;
    readonly IAudioManager audio;
    readonly RoomGroupChangeSignal roomGroupChanged;

    public SettingsModel(Preferences preferences, UserModel userModel, IAudioManager audio, LoginSuccessSignal loginSuccess,
        RoomGroupChangeSignal roomGroupChanged)
    {
        this.preferences = preferences;
        this.userModel = userModel;
        this.audio = audio;
        this.roomGroupChanged = roomGroupChanged;
        loginSuccess.Add((_, _) => OnLogin());
    }

    public bool Sound
    {
        get => Read("settings_sound_");
        set => audio.SfxMute = !Write("settings_sound_", value);
    }

    public bool Music
    {
        get => Read("settings_music_");
        set => audio.MusicMute = !Write("settings_music_", value);
    }

    public bool Vibration { get => Read("settings_vibration_"); set => Write("settings_vibration_", value); }
    public bool Chat { get => Read("settings_chat_"); set => Write("settings_chat_", value); }
    public bool Notifications { get => Read("settings_notifications_"); set => Write("settings_notifications_", value); }

    /// <summary>Whether others may invite the player to their tables.</summary>
    public bool Challenge { get => Read("settings_challenge_"); set => Write("settings_challenge_", value); }

    public bool PlayerChatBubbles { get => Read("PlayerChatBubbles_"); set => Write("PlayerChatBubbles_", value); }
    public bool SpectatorChatBubbles { get => Read("SpectatorChatBubbles_"); set => Write("SpectatorChatBubbles_", value); }

    public int PreferredTableColor
    {
        get => preferences.Get(Own("settings_table_color_"), 0);
        set => preferences.Set(Own("settings_table_color_"), value);
    }

    public int EmojiNotifications
    {
        get => preferences.Get(Own("settings_emoji_notifications_"), 0);
        set => preferences.Set(Own("settings_emoji_notifications_"), value);
    }

    public RoomGroup PrefferedRoomGroup
    {
        get => preferences.GetEnum(Own("PreferredRoomGroup_"), RoomGroup.Classic);
        set
        {
            if (value == PrefferedRoomGroup) return;
            preferences.SetEnum(Own("PreferredRoomGroup_"), value);
            roomGroupChanged.Dispatch(value);
        }
    }

    /// <summary>
    /// True if the player has changed a setting and the server hasn't confirmed it yet. Then the settings are sent again at the next login.
    /// </summary>
    public bool IsAhead
    {
        get => preferences.GetBool(Own("settings_ahead_"), false);
        set => preferences.SetBool(Own("settings_ahead_"), value);
    }

    /// <summary>
    /// Whether the legal texts were accepted with a login button. This setting and the type of server are shared by all players of this
    /// computer.
    /// </summary>
    public bool IsLegalShown
    {
        get => preferences.GetBool(LegalShown, false);
        set => preferences.SetBool(LegalShown, value);
    }

    public bool IsPreferredServerTypeTest() => preferences.GetBool(TestServer, false);
    public void SetPreferredServerType(ServerType type) => preferences.SetBool(TestServer, type == ServerType.Test);

    /// <summary>The player's address for answers to his feedback.</summary>
    public string GetEmail() => preferences.Get(Own("qn_email_"), "");

    /// <inheritdoc cref="GetEmail"/>
    public void SetEmail(string email) => preferences.Set(Own("qn_email_"), email);

    /// <summary>Whether the player has seen this set of emoji, which isn't new any more then.</summary>
    public bool GetEmojiIsShown(int setId) => preferences.GetBool(Own($"qn_emoji_{setId}_"), false);

    /// <inheritdoc cref="GetEmojiIsShown"/>
    public void SetEmojiIsShown(int setId) => preferences.SetBool(Own($"qn_emoji_{setId}_"), true);

    public void SetDefaults()
    {
        Sound = Music = Challenge = Vibration = Chat = Notifications = true;
        PreferredTableColor = 0;
    }

    /// <summary>The settings as they are stored at the server.</summary>
    public int[] ToItems() =>
        [Off(Sound), Off(Music), Off(Chat), Off(Challenge), PreferredTableColor, Off(Vibration), Off(Notifications), EmojiNotifications];

    static int Off(bool on) => on ? 0 : 1;

    // Another player may have other sound settings. The music itself starts in the lobby.
    void OnLogin()
    {
        (audio.SfxMute, audio.MusicMute) = (!Sound, !Music);
        roomGroupChanged.Dispatch(PrefferedRoomGroup);
    }

    bool Read(string key) => preferences.GetBool(Own(key), true);

    bool Write(string key, bool on)
    {
        preferences.SetBool(Own(key), on);
        return on;
    }

    string Own(string key) => key + userModel.user.uid;
}
