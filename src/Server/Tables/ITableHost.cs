namespace Quellin.Server;

/// <summary>A feature that opens tables of its own, each for one game.</summary>
interface ITableHost
{
    /// <summary>Books the outcome for a player, before anybody is told.</summary>
    void Book(GameOutcome outcome);

    /// <summary>Tells the player, who has seen the result or is about to leave the table.</summary>
    void Tell(GameOutcome outcome);

    /// <summary>
    /// The player returns from the table to the host's own screen. That doesn't happen if he has lost his connection or joined a friend.
    /// </summary>
    void TakeBack(Person person);

    /// <summary>Called when the player has reconnected, before he gets the messages of the table.</summary>
    void Greet(Person person);
}
