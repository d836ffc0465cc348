/*
 * Declares the signals for failed responses, bans and server releases. The failure and response
 * signals each start a command in ShellBindings; the others carry the notice on within the game.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class QuellinResponseFailedSignal : Signal<Response>;
public sealed class BanNotificationResponseSignal : Signal<BanNotificationResponse>;
public sealed class BanNotificationSignal : Signal<BanNotificationResponse>;
public sealed class UserBanErrorResponseSignal : Signal<UserBanErrorResponse>;
/// <summary>
/// Passes on just a string, not the whole response.
/// </summary>
public sealed class UserBanErrorSignal : Signal<string>;
public sealed class ServerReleaseNotificationResponseSignal : Signal<ServerReleaseNotificationResponse>;
public sealed class ServerReleaseNotificationSignal : Signal<ServerReleaseNotificationResponse>;
