/*
 * Signals about bans, releases and failed requests. Three come in pairs: a response signal for the
 * server's message, and a plain one that the matching command dispatches once it has accepted that
 * message.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class QuellinResponseFailedSignal : Signal<Response>;
public sealed class BanNotificationResponseSignal : ResponseSignal<BanNotificationResponse>;
public sealed class BanNotificationSignal : Signal<BanNotificationResponse>;
public sealed class UserBanErrorResponseSignal : ResponseSignal<UserBanErrorResponse>;
public sealed class UserBanErrorSignal : Signal<string>;
public sealed class ServerReleaseNotificationResponseSignal : ResponseSignal<ServerReleaseNotificationResponse>;
public sealed class ServerReleaseNotificationSignal : Signal<ServerReleaseNotificationResponse>;
