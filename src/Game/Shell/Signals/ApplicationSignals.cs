/*
 * Declares signals for the app's start, pause and resume, and for panels and coin animations. The
 * classes add no members: the type tells signals apart, and its arguments are what a listener
 * receives.
 */
using System.Numerics;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class StartAppSignal : Signal;
public sealed class ApplicationPausedSignal : Signal;
public sealed class ApplicationResumedSignal : Signal<float>;
public sealed class GameScreenPopupToggleSignal : Signal<bool>;
public sealed class ToggleLast4PanelSignal : Signal<bool>;
public sealed class FastEndAnimationToggleSignal : Signal<bool>;
public sealed class PlayLobbyCoinAnimationSignal : Signal<Vector2, int, Action>;
public sealed class HideCoinAnimationSignal : Signal;
public sealed class CloseSocialPanelSignal : Signal;
public sealed class OpenInboxSignal : Signal;
