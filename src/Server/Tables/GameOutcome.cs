namespace Quellin.Server;

/// <summary>The outcome of a game for one of its players.</summary>
/// <param name="Game">The game, whose history contains the finished rounds.</param>
/// <param name="Won">The chips that were paid to the player.</param>
/// <param name="HasQuit">True if the player left before the end, so that the game continues without him.</param>
sealed record GameOutcome(Person Person, Table Table, Game Game, int Seat, long Won, bool HasQuit)
{
    public bool IsWinner => !HasQuit && Game.PlaceOf(Seat) == 1;
}
