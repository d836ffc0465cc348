/*
 * Carries the number of a cheat from whoever dispatches it to the listeners.
 */
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class CheatRequestSignal : Signal<int>;
