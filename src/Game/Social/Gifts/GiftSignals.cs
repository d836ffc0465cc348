/*
 * Typed messages that carry a seat, a category's id or a gift between the classes that handle
 * gifts.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>
/// The gift's id, then the receiver's seat as the server counts it.
/// </summary>
public sealed class SendGiftRequestSignal : Signal<int, short>;
public sealed class SendGiftResponseSignal : ResponseSignal<SendGiftResponse>;
public sealed class SendGiftSignal : Signal<SendGiftResponse>;
public sealed class GiftTabClickSignal : Signal<int>;
public sealed class ShowGiftPanelSignal : Signal<int>;
