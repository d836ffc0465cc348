namespace Quellin.Server;

/// <summary>A feature that opens tables of its own, each for one game.</summary>
interface ITableHost
{
    /// <summary>The game is over for a player, and nobody has heard of it.</summary>
    void Book(GameOutcome outcome);

    /// <summary>The player knows the result by now, or is about to leave the table.</summary>
    void Tell(GameOutcome outcome);

    /// <summary>The player is back on a new connection, and hears of the table next.</summary>
    void Greet(Person person);
}
