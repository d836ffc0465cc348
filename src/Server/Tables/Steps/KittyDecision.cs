using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The owner of the bid takes the kitty and discards as many cards.</summary>
sealed class KittyDecision : Decision<int[]>
{
    public KittyDecision(Round round) : base(round, round.Bidder) => Hand.AddRange(round.Kitty);

    public override double Pause => 2;
    public override ServerGameState State => ServerGameState.KITTY;
    public override int Seconds(bool isFast) => isFast ? 15 : 30;
    public override double Grace => 4;
    public override double Thinking(Random random) => 3;

    /// <summary>The cards that the player has selected, filled up with his lowest cards that are no trumps.</summary>
    protected override int[] Usual => [.. Round.Away.Concat(Hand.Except(Round.Away).OrderBy(Round.Ranking.Worth)).Take(Round.Kitty.Length)];

    protected override int[] Best => Strategy.PutAway(Hand, Round.Ranking, Round.Kitty.Length);

    public override Response Ask(int listener, int seconds) =>
        new ChooseKittyTimerResponse { position = Seat, time = seconds, kittyCards = listener == Seat ? Round.Kitty : null };

    public override Response Tell(int seat) => new CompleteKittyResponse { playerHand = seat == Seat ? [.. Hand] : null, position = Seat };

    /// <summary>Selects a card, or takes it back. Clients repeat the request after an absence.</summary>
    public bool Pick(int card, bool isAway)
    {
        if (!Hand.Contains(card)) return false;
        Round.Away.Remove(card);
        if (isAway) Round.Away.Add(card);
        return true;
    }

    public override bool Answer(Request request) => request is CompleteKittyRequest && Choose([.. Round.Away]);

    protected override bool IsAllowed(int[] cards) => cards.Length == Round.Kitty.Length;

    protected override void Take(int[] cards)
    {
        Round.Away.Clear();
        Round.Away.AddRange(cards);
        Hand.RemoveAll(cards.Contains);
        if (!Round.Mode.IsSolo) Round.Books[Seat]++; // With partners, the kitty counts as the first book.
    }
}
