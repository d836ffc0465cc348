using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>A choice that a seat has to make before the game continues. <see cref="Step.Tell"/> announces it.</summary>
abstract class Decision(Round round, int seat) : Step
{
    protected Round Round => round;
    protected List<int> Hand => round.Hands[seat];

    public int Seat => seat;

    /// <summary>The state of the table that snapshots show while the decision is open.</summary>
    public abstract ServerGameState State { get; }

    public virtual int Seconds(bool isFast) => isFast ? 8 : 15;

    /// <summary>Seconds until the client has shown the question and begins to count.</summary>
    public virtual double Grace => 2;

    /// <summary>Seconds that a computer player waits, in order to look like a person.</summary>
    public virtual double Thinking(Random random) => 0.7 + 0.8 * random.NextDouble();

    /// <summary>The question, as it is sent to a seat.</summary>
    public abstract Response Ask(int listener, int seconds);

    /// <summary>
    /// Applies the player's answer. If it isn't allowed, it is replaced by the default choice. Returns false if it doesn't answer this
    /// question.
    /// </summary>
    public abstract bool Answer(Request request);

    public abstract void RunOut();
    public abstract void LetComputerChoose();
}

abstract class Decision<T>(Round round, int seat) : Decision(round, seat)
{
    protected T Choice { get; private set; } = default!;

    /// <summary>The default choice, for a player who doesn't answer in time.</summary>
    protected abstract T Usual { get; }

    /// <summary>The choice of a computer player, who knows no more than a person at this seat.</summary>
    protected virtual T Best => Usual;

    protected abstract bool IsAllowed(T choice);
    protected abstract void Take(T choice);

    public override void RunOut() => Choose(Usual);
    public override void LetComputerChoose() => Choose(Best);

    protected bool Choose(T choice)
    {
        Choice = IsAllowed(choice) ? choice : Usual;
        Take(Choice);
        return true;
    }
}
