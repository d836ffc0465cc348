/*
 * Has one seat play a card to the current trick; a card outside Allowed is replaced by the allowed
 * one of least worth before Round.Throw moves it.
 */
using Quellin.Protocol;

namespace Quellin.Server;

sealed class CardDecision(Round round, int seat) : Decision<int>(round, seat)
{
    public override double Pause => 0.6;
    public override ServerGameState State => ServerGameState.PLAY;

    /// <summary>
    /// Worked out once, on creation, so the earlier cards of the trick must already be thrown by
    /// then.
    /// </summary>
    public int[] Allowed { get; } = [.. round.Ranking.Allowed(round.Hands[seat], round.Trick)];

    protected override int Usual => Allowed.MinBy(Round.Ranking.Worth);
    protected override int Best => new CardStrategy(Round, Seat).Choose(Allowed);

    public override Response Ask(int listener, int seconds) =>
        new NextUserResponse { time = seconds, position = Seat, possibleCards = listener == Seat ? Allowed : [], turnNumber = Round.TrickNumber };

    public override Response Tell(int seat) => new ThrowCardResponse { position = Seat, cardID = Choice, turnNumber = Round.TrickNumber };

    /// <summary>
    /// A request that names another trick returns false and plays nothing.
    /// </summary>
    public override bool Answer(Request request) =>
        request is ThrowCardRequest card && card.turnNumber == Round.TrickNumber && Choose(card.cardID);

    protected override bool IsAllowed(int card) => Allowed.Contains(card);

    protected override void Take(int card) => Round.Throw(Seat, card);
}
