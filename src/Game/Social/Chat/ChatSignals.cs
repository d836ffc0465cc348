/*
 * Declares the signals for chat and emoji traffic and for the choice of an emoji set; ChatBindings
 * ties the first three to commands.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class ChatResponseSignal : ResponseSignal<ChatResponse>;
public sealed class SendEmojiRequestSignal : Signal<int>;
public sealed class SendEmojiResponseSignal : ResponseSignal<SendEmojiResponse>;

/// <summary>Dispatched when the player selects a set.</summary>
public sealed class EmojiSetClickedSignal : Signal<EmojiModel>;
