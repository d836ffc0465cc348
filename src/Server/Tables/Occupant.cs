using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Somebody at a table.</summary>
/// <param name="person">Null for a computer player.</param>
/// <param name="seat"><see cref="Table.Watching"/> for who has none.</param>
partial class Occupant(Account account, Person? person, int seat)
{
    const int MostMissed = 3;

    int missed;

    public Occupant(Person person, int seat) : this(person.Account, person, seat) { }

    public Account Account => account;
    public Person? Person => person;
    public int Seat => seat;
    public bool IsWatching => seat is Table.Watching;
    public bool IsHere => person is { IsConnected: true };

    /// <summary>The computer decides at once. A person who is back ends that.</summary>
    public bool IsPassive { get; private set; } = person is null;

    /// <summary>Hears nothing of the game until a snapshot can be taken.</summary>
    public bool IsBehind { get; set; }

    public BasicUserInfoPrint Card => account.ToCard();

    public void Send(Response message) => person?.Send(message);

    /// <summary>A decision was not made in time. Nobody waits any longer for who is gone, or for who has let it happen too often.</summary>
    public void Miss()
    {
        IsPassive = ++missed == MostMissed || !IsHere;
        if (IsPassive) Send(new InformUserPasiveResponse());
    }

    public void Decide() => missed = 0;

    public void ComeBack() => (missed, IsPassive) = (0, false);
    public void GiveUp() => IsPassive = true;
}

/// <param name="followed">Whom the client follows: that seat is at the bottom of the picture.</param>
sealed class Watcher(Person person, Person followed, int centre) : Occupant(person, Table.Watching)
{
    public Person Followed => followed;

    /// <summary>The seat that is there otherwise: where the followed one sat, if he ever did.</summary>
    public int Centre { get; set; } = centre;
}
