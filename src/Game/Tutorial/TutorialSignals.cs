/*
 * Carry the origin or the reason with a request to open or close the tutorial.
 */
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class OpenTutorialSignal : Signal<TutorialView.OpenedFrom>;
public sealed class CloseTutorialSignal : Signal<TutorialView.ClosedFor>;
