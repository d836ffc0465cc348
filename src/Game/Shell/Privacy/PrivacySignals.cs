/*
 * These signals connect the senders and listeners of the privacy features; a type argument is the
 * value that is dispatched with the signal.
 */
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class AcceptLegalAndLoginSignal : Signal<LoginSettings>;
public sealed class ShowLegalPolicySignal : Signal<LegalModel.LegalType>;
public sealed class LegalModelUpdateSignal : Signal;
public sealed class HalvexPinRequestSignal : Signal;
public sealed class HalvexPinRetrievedSignal : Signal;
public sealed class PrivacyPageSignal : Signal<PrivacyPage>;
