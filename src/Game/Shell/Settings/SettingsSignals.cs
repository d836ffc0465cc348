/*
 * Declares the signals that ask for player settings and announce the server's answers.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class UserSettingsRequestSignal : Signal<bool>;
public sealed class UserSettingsResponseSignal : ResponseSignal<UserSettingsResponse>;
public sealed class UserSettingsSignal : Signal;
