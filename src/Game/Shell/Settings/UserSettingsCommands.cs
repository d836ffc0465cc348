using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Fetches the settings from the server, or sends changed ones.</summary>
public sealed class UserSettingsRequestCommand(bool update, SettingsModel settings, INetworkService network) : Command
{
    public override void Execute()
    {
        settings.IsAhead = update;
        network.Send(new UserSettingsRequest(update) { items = update ? settings.ToItems() : null });
    }
}

/// <summary>Applies the settings from the server. If they can't be parsed, the default values are used.</summary>
public sealed class UserSettingsResponseCommand(UserSettingsResponse response, SettingsModel settings, UserSettingsSignal updated, IKeltraLogger logger) :
    Command
{
    const int Least = 7;

    public override void Execute()
    {
        if (response.items is not { } items) return;
        if (items.Length < Least)
        {
            logger.W("Failed to parse settings response, setting defaults");
            settings.SetDefaults();
        }
        else if (!settings.IsAhead) Apply(items);
        else if (items.SequenceEqual(settings.ToItems())) settings.IsAhead = false; // other answers belong to older changes
        updated.Dispatch();
    }

    void Apply(int[] items)
    {
        settings.Sound = items[0] == 0;
        settings.Music = items[1] == 0;
        settings.Chat = items[2] == 0;
        settings.Challenge = items[3] == 0;
        settings.PreferredTableColor = items[4];
        settings.Vibration = items[5] == 0;
        settings.Notifications = items[6] == 0;
        if (items.Length > Least) settings.EmojiNotifications = items[Least];
    }
}
