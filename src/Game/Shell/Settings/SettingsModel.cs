using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>What the player has chosen. It is kept for each player, here and at the server; nothing but the preferences remembers it.</summary>
public sealed class SettingsModel
{
    const string LegalShown = "LegalShown_", TestServer = "IsTestServerKey";

    readonly Preferences preferences;
    readonly UserModel userModel;
    readonly IAudioManager audio;
    readonly RoomGroupChangeSignal roomGroupChanged;

    public SettingsModel(Preferences preferences, UserModel userModel, IAudioManager audio, LoginSuccessSignal loginSuccess, RoomGroupChangeSignal roomGroupChanged)
    {
        (this.preferences, this.userModel, this.audio, this.roomGroupChanged) = (preferences, userModel, audio, roomGroupChanged);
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

    /// <summary>Others may invite the player to their tables.</summary>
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

    /// <summary>The player has changed something since the settings were fetched: an answer of the server may be older than that.</summary>
    public bool IsAhead { get; set; }

    /// <summary>Whoever has pressed a login button has accepted the terms below it. This and the kind of server count for all players of this computer.</summary>
    public bool IsLegalShown
    {
        get => preferences.GetBool(LegalShown, false);
        set => preferences.SetBool(LegalShown, value);
    }

    public bool IsPreferredServerTypeTest() => preferences.GetBool(TestServer, false);
    public void SetPreferredServerType(ServerType type) => preferences.SetBool(TestServer, type == ServerType.Test);

    /// <summary>Where the player wants answers to what he tells the makers.</summary>
    public string GetEmail() => preferences.Get(Own("qn_email_"), "");

    /// <inheritdoc cref="GetEmail"/>
    public void SetEmail(string email) => preferences.Set(Own("qn_email_"), email);

    /// <summary>The player has seen this new set of emoji.</summary>
    public bool GetEmojiIsShown(int setId) => preferences.GetBool(Own($"qn_emoji_{setId}_"), false);

    /// <inheritdoc cref="GetEmojiIsShown"/>
    public void SetEmojiIsShown(int setId) => preferences.SetBool(Own($"qn_emoji_{setId}_"), true);

    public void SetDefaults()
    {
        Sound = Music = Challenge = Vibration = Chat = Notifications = true;
        PreferredTableColor = 0;
    }

    // Another player may have other ears. Music that this lets through begins with the lobby.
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
