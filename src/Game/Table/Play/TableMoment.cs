namespace Quellin.Game;

/// <summary>
/// Moments of a game that features can react to. They are reported when the player sees them, which may be long after the server's message.
/// </summary>
public enum TableMoment
{
    DealStart, DealEnd, BidStart, BidEnd, TrumpStart, TrumpEnd, RankStart, RankEnd, KittyStart, KittyEnd, OwnTurn,
    RoundResultOpen, RoundResultClose, GameWon, GameLost, GameResultClose
}
