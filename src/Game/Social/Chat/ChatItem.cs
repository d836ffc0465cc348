using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Dispatched when somebody at the table has said something.</summary>
public sealed class ChatSignal : Signal<ChatItem>;

public enum EChatType { Chat, Emoji }

/// <param name="message">The text, or the number of an emoji.</param>
/// <param name="position">The sender's view seat; <see cref="QuellinConstants.SpectatorPosition"/> for a spectator.</param>
public sealed record ChatItem(string? message, User? user, long position, EChatType Type)
{
    public string FormattedString() => $"{TextUtil.GetShortName(user is { fullName: { Length: > 0 } name } ? name : "Player")}: {message}";
}
