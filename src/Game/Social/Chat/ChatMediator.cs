using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class ChatMediator(ChatView view, GameModel game, UserModel userModel, SettingsModel settings, INetworkService network,
    ChatSignal chat, BanNotificationSignal banned, UserSettingsRequestSignal settingsChanged, JoinTableSignal joinedTable) : Mediator
{
    const string GameMuteText = "Chat is disabled for this table", TreasureHuntMuteText = "You cannot chat in\nTreasure Hunt table";

    protected override void OnRegister()
    {
        view.Opened += () =>
        {
            ShowTable();
            ShowBan();
        };
        view.Said += text => network.Send(new ChatRequest(text));
        Listen(chat, item =>
        {
            if (view.Awake && item.Type == EChatType.Chat) view.ShowHistory(game.chatItemList);
        });
        Listen(banned, _ => ShowBan());
        Listen(settingsChanged, _ => ToggleMute(animate: true));
        Listen(joinedTable, _ =>
        {
            if (view.Awake) ShowTable();
        });
    }

    void ShowTable()
    {
        ToggleMute(animate: false);
        view.ShowHistory(game.chatItemList);
    }

    void ToggleMute(bool animate)
    {
        string? reason = settings.Chat ? null : EmojiPanel.MuteText;
        if (game.isTableMuted) reason = game.IsTreasureHunt ? TreasureHuntMuteText : GameMuteText;
        view.SetMuted(reason, animate);
    }

    void ShowBan()
    {
        int seconds = userModel.banModel.VoiceTime;
        view.SetBanned(seconds <= 0 ? null : $"Chat Ban: {(UserBanModel.IsPermaBanned(seconds) ? "Permanent" : Describe(seconds))}");
    }

    static string Describe(int seconds)
    {
        var (hours, rest) = Math.DivRem(seconds, 3600);
        int minutes = rest / 60;
        return minutes > 0 ? $"{hours} hours {minutes} minutes" : $"{hours} hours";
    }
}
