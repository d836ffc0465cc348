namespace Quellin.Game;

/// <summary>What the player has come to at a table. Features hear of it when he sees it, which may be long after the server's message.</summary>
public enum TableMoment
{
    DealStart, DealEnd, BidStart, BidEnd, TrumpStart, TrumpEnd, RankStart, RankEnd, KittyStart, KittyEnd, OwnTurn,
    RoundResultOpen, RoundResultClose, GameWon, GameLost, GameResultClose
}
