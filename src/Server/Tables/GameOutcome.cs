namespace Quellin.Server;

/// <summary>What a game was in the end for one of its players.</summary>
/// <param name="Game">Its history has the finished rounds.</param>
/// <param name="Won">The chips that were paid.</param>
/// <param name="HasQuit">The player left before the end, so the game goes on without him.</param>
sealed record GameOutcome(Person Person, Table Table, Game Game, int Seat, long Won, bool HasQuit)
{
    public bool IsWinner => !HasQuit && Game.PlaceOf(Seat) == 1;
}
