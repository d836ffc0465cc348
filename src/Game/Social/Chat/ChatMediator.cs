/*
 * Connects ChatView with the network, the chat history and the mute and ban states. A message from
 * the view waits in unanswered until the server replies; a refusal or a lost connection puts
 * written text back into the field. An accepted message becomes visible by another way:
 * ChatResponseCommand adds it to the history and dispatches ChatSignal. A sleeping view isn't
 * updated, so Opened refreshes it.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class ChatMediator(ChatView view, GameModel game, UserModel userModel, SettingsModel settings, INetworkService network,
    ChatSignal chat, ChatResponseSignal answered, SocketDisconnectedSignal disconnected, INotificationService notifications,
    BanNotificationSignal banned, UserSettingsRequestSignal settingsChanged, JoinTableSignal joinedTable) : Mediator
{
    const string GameMuteText = "Chat is disabled for this table", TreasureHuntMuteText = "You cannot chat in\nTreasure Hunt table";

    readonly Queue<(string Text, bool IsWritten)> unanswered = []; // the server answers in this order

    protected override void OnRegister()
    {
        view.Opened += () =>
        {
            ShowTable();
            ShowBan();
        };
        view.Said += Say;
        Listen(answered, OnAnswered);
        Listen(disconnected, _ => GiveBackAll());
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

    void Say(string text, bool isWritten)
    {
        // Queued before the connection is checked, so that GiveBackAll returns this message too.
        unanswered.Enqueue((text, isWritten));
        if (network.connectionState.IsConnected()) network.Send(new ChatRequest(text));
        else GiveBackAll();
    }

    void OnAnswered(ChatResponse answer)
    {
        // A failed answer counts as the player's own. Successful ones also arrive for other
        // players' messages, and those mustn't take anything from the queue.
        bool isOwn = !answer.isSuccess() || game.GetUserFromPosition(answer.position)?.uid == userModel.user.uid;
        if (!isOwn || !unanswered.TryDequeue(out var message)) return;
        // A phrase is still on its button, so only written text is returned.
        if (!answer.isSuccess() && message.IsWritten) view.GiveBack(message.Text);
    }

    void GiveBackAll()
    {
        if (unanswered.Count == 0) return;
        string text = string.Join(' ', unanswered.Where(message => message.IsWritten).Select(message => message.Text));
        // Emptied together with the waiting requests. If one were left without the other, later
        // answers would be matched to the wrong messages.
        unanswered.Clear();
        network.DropRequests(request => request is ChatRequest); // some may still wait for the next login
        view.GiveBack(text);
        notifications.AddNotification(QuellinConstants.NotSentText);
    }

    void ShowTable()
    {
        ToggleMute(animate: false);
        view.ShowHistory(game.chatItemList);
    }

    void ToggleMute(bool animate)
    {
        string? reason = settings.Chat ? null : EmojiPanel.MuteText;
        // A muted table takes precedence over the player's own setting, since turning chat on
        // wouldn't help there.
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
        // 5400 seconds give 1 hour and a rest of 1800, so "1 hours 30 minutes"; 7200 give "2
        // hours".
        var (hours, rest) = Math.DivRem(seconds, 3600);
        int minutes = rest / 60;
        return minutes > 0 ? $"{hours} hours {minutes} minutes" : $"{hours} hours";
    }
}
