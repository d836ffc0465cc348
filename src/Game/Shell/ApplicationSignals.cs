/*
 * Declares the signals for the start of the game, sleep, waking and the return to its window;
 * AppPauseResumeTracker raises the last three.
 */
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class StartAppSignal : Signal;
public sealed class ApplicationPausedSignal : Signal;
/// <summary>
/// Carries the seconds spent away.
/// </summary>
public sealed class ApplicationResumedSignal : Signal<float>;
public sealed class WindowReturnedSignal : Signal;
