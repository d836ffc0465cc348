/*
 * Declares the signals of the treasure hunt, from joining it and finding opponents to buying lives
 * and the chest at the end. As in the lobby, many steps have a request, a response and a plain
 * signal, but not all: leaving the search for opponents has only a request, and the end state of a
 * game only a response.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class JoinTreasureHuntRequestSignal : Signal;
public sealed class JoinTreasureHuntResponseSignal : Signal<JoinTreasureHuntResponse>;
public sealed class JoinStepRequestSignal : Signal<int>;
public sealed class JoinStepResponseSignal : Signal<JoinStepResponse>;
public sealed class JoinStepSignal : Signal<JoinStepResponse>;
public sealed class LeaveSearchOpponentRequestSignal : Signal;
public sealed class ReadyToPlayRequestSignal : Signal;
public sealed class ReadyToPlayResponseSignal : Signal<ReadyToPlayResponse>;
public sealed class ReadyToPlaySignal : Signal<ReadyToPlayResponse>;
public sealed class OpponentsFoundResponseSignal : Signal<OpponentsFoundResponse>;
public sealed class OpponentsFoundSignal : Signal<OpponentsFoundResponse>;
public sealed class TreasureHuntGameEndStateResponseSignal : Signal<TreasureHuntGameEndStateResponse>;
public sealed class NotifyUserLostTreasureHuntProgressResponseSignal : Signal<NotifyUserLostTreasureHuntProgressResponse>;
/// <summary>
/// Tells only that progress was lost; the details are in the response signal above.
/// </summary>
public sealed class TreasureHuntLostSignal : Signal;
public sealed class TreasureHuntEventUpdateResponseSignal : Signal<TreasureHuntEventUpdateResponse>;
/// <summary>
/// Listeners get a single flag here, not the event data of the response.
/// </summary>
public sealed class TreasureHuntEventUpdateSignal : Signal<bool>;
public sealed class BuyLivesRequestSignal : Signal<int>;
public sealed class BuyLivesResponseSignal : Signal<BuyLivesResponse>;
public sealed class BuyLivesSignal : Signal<BuyLivesResponse>;
public sealed class TreasureHuntChestEndRequestSignal : Signal;
public sealed class TreasureHuntChestEndResponseSignal : Signal<TreasureHuntChestEndResponse>;
public sealed class TreasureHuntChestEndSignal : Signal;
