/*
 * Turns chat and emoji answers from the server into ChatItems for ChatSignal, and sends the
 * player's own emojis. Both response commands drop failed answers, unknown senders and blocked
 * players, then convert the server's seat to a view seat. Only texts are added to the game's chat
 * history, before the signal, because ChatMediator reads the history when it hears it.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class ChatResponseCommand(ChatResponse response, ChatSignal chat, GameModel game, UserModel userModel) : Command
{
    public override void Execute()
    {
        // Stripped before the test, so a message of nothing but emojis is dropped as empty.
        string message = Utils.StripEmojis(response.message ?? "");
        if (!response.isSuccess() || message == "") return;
        if (game.GetUserFromPosition(response.position) is not { } sender || userModel.HasBlocked(sender)) return;
        int seat = game.GetPositionOfPlayer(sender.uid);
        var item = new ChatItem(message, sender, game.GetViewPosition(seat), EChatType.Chat);
        game.AddChat(item, response.ConvertToJson());
        chat.Dispatch(item);
    }
}

public sealed class SendEmojiRequestCommand(int emojiId, INetworkService network) : Command
{
    public override void Execute() => network.Send(new SendEmojiRequest(emojiId));
}

public sealed class SendEmojiResponseCommand(SendEmojiResponse response, ChatSignal chat, GameModel game, UserModel userModel) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        int seat = game.GetPositionOfPlayer($"{response.SenderId}");
        // SenderId is first looked up as a player's uid. If that finds no seat, it is tried as a
        // position, but seat stays below 0 and the emoji appears at the spectators' place.
        if (game.GetUserFromPosition(seat >= 0 ? seat : response.SenderId) is not { } sender || userModel.HasBlocked(sender)) return;
        chat.Dispatch(new($"{response.EmojiId}", sender, game.GetViewPosition(seat), EChatType.Emoji));
    }
}

static class ChatSenders
{
    /// <summary>
    /// A user without a uid counts as not blocked.
    /// </summary>
    public static bool HasBlocked(this UserModel userModel, User other) => other.uid != null && userModel.usersIBlocked.Contains(other.uid);

    /// <param name="seat">The server's seat; below 0 for a spectator.</param>
    public static int GetViewPosition(this GameModel game, int seat) =>
        seat < 0 ? QuellinConstants.SpectatorPosition : Utils.ConvertServerPositionToViewPosition(game.MyPosition, seat);
}
