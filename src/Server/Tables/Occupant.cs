using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>A person or a computer player at a table.</summary>
/// <param name="person">Null for a computer player.</param>
/// <param name="seat"><see cref="Table.Watching"/> for watchers.</param>
partial class Occupant(Account account, Person? person, int seat)
{
    const int MaxMissedTurns = 3;

    int missed;

    public Occupant(Person person, int seat) : this(person.Account, person, seat) { }

    public Account Account => account;
    public Person? Person => person;
    public int Seat => seat;
    public bool IsWatching => seat is Table.Watching;
    public bool IsHere => person is { IsConnected: true };

    /// <summary>The computer decides for the player at once, until he is back.</summary>
    public bool IsPassive { get; private set; } = person is null;

    /// <summary>A computer player that plays on for somebody who has left. Everybody sees that it is one.</summary>
    public bool IsSubstitute { get; init; }

    /// <summary>The player has paid his bet a moment ago and can still leave without a loss.</summary>
    public bool MayWithdraw { get; set; }

    /// <summary>Gets no messages of the game until a snapshot can be taken.</summary>
    public bool IsBehind { get; set; }

    public BasicUserInfoPrint Card => account.ToCard();

    public void Send(Response message) => person?.Send(message);

    /// <summary>The player hasn't decided in time. After three times, or if he is disconnected, nobody waits for him.</summary>
    public void Miss()
    {
        missed++;
        IsPassive = missed == MaxMissedTurns || !IsHere;
        if (IsPassive) Send(new InformUserPasiveResponse());
    }

    public void Decide() => missed = 0;

    public void ComeBack() => (missed, IsPassive) = (0, false);
    public void GiveUp() => IsPassive = true;
}

/// <param name="followed">The player whom the client follows. His seat is shown at the bottom.</param>
sealed class Watcher(Person person, Person followed, int centre) : Occupant(person, Table.Watching)
{
    public Person Followed => followed;

    /// <summary>The seat that is shown at the bottom when the followed player has none.</summary>
    public int Centre { get; set; } = centre;
}
