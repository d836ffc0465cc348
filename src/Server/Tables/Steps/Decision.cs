using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>What one seat has to choose before the game goes on. <see cref="Step.Tell"/> says what it has chosen.</summary>
abstract class Decision(Round round, int seat) : Step
{
    protected Round Round => round;
    protected List<int> Hand => round.Hands[seat];

    public int Seat => seat;

    /// <summary>How a snapshot calls the table meanwhile.</summary>
    public abstract ServerGameState State { get; }

    public virtual int Seconds(bool isFast) => isFast ? 8 : 15;

    /// <summary>Seconds until the client has shown the question and begins to count.</summary>
    public virtual double Grace => 2;

    /// <summary>Seconds that a computer player takes to look like a person.</summary>
    public virtual double Thinking(Random random) => 0.7 + 0.8 * random.NextDouble();

    /// <summary>The question, as a seat hears it.</summary>
    public abstract Response Ask(int listener, int seconds);

    /// <summary>Takes what the player wants; what isn't allowed is replaced by the choice of a time-out. False: that was no answer to this question.</summary>
    public abstract bool Answer(Request request);

    public abstract void RunOut();
    public abstract void LetComputerChoose();
}

abstract class Decision<T>(Round round, int seat) : Decision(round, seat)
{
    protected T Choice { get; private set; } = default!;

    /// <summary>What is chosen for a player who doesn't.</summary>
    protected abstract T Usual { get; }

    /// <summary>What a computer player chooses. It knows no more than a person at its seat would.</summary>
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
