using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The player has got a set of emoji, or lost it.</summary>
public sealed class EmojiSetUpdatedSignal : Signal<EmojiModel>;
