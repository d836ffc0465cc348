/*
 * Declares the messages by which the event's parts talk without knowing each other. The classes
 * have no bodies: the type itself tells the messages apart, and the base class sets what is
 * carried. Response signals bring the server's answers to the commands bound to them, while the
 * plain signals can then tell listeners in the game.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class JoinTreasureHuntRequestSignal : Signal;
public sealed class JoinTreasureHuntResponseSignal : ResponseSignal<JoinTreasureHuntResponse>;
/// <summary>
/// Carries a number with the request, unlike the signals for empty requests.
/// </summary>
public sealed class JoinStepRequestSignal : Signal<int>;
public sealed class JoinStepResponseSignal : ResponseSignal<JoinStepResponse>;
public sealed class JoinStepSignal : Signal<JoinStepResponse>;
public sealed class LeaveSearchOpponentRequestSignal : Signal;
public sealed class ReadyToPlayRequestSignal : Signal;
public sealed class ReadyToPlayResponseSignal : ResponseSignal<ReadyToPlayResponse>;
public sealed class ReadyToPlaySignal : Signal<ReadyToPlayResponse>;
public sealed class OpponentsFoundResponseSignal : ResponseSignal<OpponentsFoundResponse>;
/// <summary>
/// Sent on from OpponentsFoundResponseSignal; the curtains fill their pictures from it.
/// </summary>
public sealed class OpponentsFoundSignal : Signal<OpponentsFoundResponse>;
public sealed class TreasureHuntGameEndStateResponseSignal : ResponseSignal<TreasureHuntGameEndStateResponse>;
public sealed class NotifyUserLostTreasureHuntProgressResponseSignal : ResponseSignal<NotifyUserLostTreasureHuntProgressResponse>;
public sealed class TreasureHuntLostSignal : Signal;
public sealed class TreasureHuntEventUpdateResponseSignal : ResponseSignal<TreasureHuntEventUpdateResponse>;
/// <summary>
/// Listeners get a single bool instead of the server's response.
/// </summary>
public sealed class TreasureHuntEventUpdateSignal : Signal<bool>;
public sealed class BuyLivesRequestSignal : Signal<int>;
public sealed class BuyLivesResponseSignal : ResponseSignal<BuyLivesResponse>;
public sealed class BuyLivesSignal : Signal<BuyLivesResponse>;
public sealed class TreasureHuntChestEndRequestSignal : Signal;
public sealed class TreasureHuntChestEndResponseSignal : ResponseSignal<TreasureHuntChestEndResponse>;
public sealed class TreasureHuntChestEndSignal : Signal;
