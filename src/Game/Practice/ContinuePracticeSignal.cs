/*
 * Asks for the practice game to go on; PracticeBindings answers it by sending a
 * ContinuePracticeRequest.
 */
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class ContinuePracticeSignal : Signal;
