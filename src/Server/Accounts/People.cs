using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>All players who have an account.</summary>
sealed class People
{
    const long FirstId = 1001; // Lower ids are used for seats, computer players and the game's own messages.
    const int FirstChips = 25_000, FirstCash = 100;

    readonly Dictionary<long, Person> byId = [];
    readonly Dictionary<string, Person> byIdentity = [];
    readonly string tokenKey;
    long nextId = FirstId;

    /// <param name="tokenKey">Derives each player's token for the maker's services.</param>
    public People(IEnumerable<Account> accounts, string tokenKey)
    {
        this.tokenKey = tokenKey;
        foreach (var account in accounts) Add(account);
    }

    public IReadOnlyCollection<Person> All => byId.Values;

    public Person? Find(long id) => byId.GetValueOrDefault(id);

    public Person? Find(Identity identity) => byIdentity.GetValueOrDefault(identity.Hash);

    public Person Make(Identity identity, DateTimeOffset now)
    {
        long id = nextId;
        return Add(new()
        {
            Id = id,
            FirstName = identity.Name ?? $"{(identity.Platform is LoginPlatform.GUEST ? "Guest" : "Player")}{id}",
            Identities = { [identity.Platform] = identity.Hash },
            Chips = FirstChips,
            Cash = FirstCash,
            Hourly = { Due = now + HourlyBonus.Pause },
        });
    }

    /// <summary>Adds a login that leads to this account.</summary>
    public void Link(Person person, Identity identity)
    {
        person.Account.Identities[identity.Platform] = identity.Hash;
        if (identity.Name is { } name) person.Account.FirstName = name;
        byIdentity[identity.Hash] = person;
    }

    /// <summary>Removes the guest's login from an account that was moved to another platform, so that the next guest gets a new one.</summary>
    public void ResetGuest(Person person)
    {
        if (person.Account.Identities.Remove(LoginPlatform.GUEST, out string? hash)) byIdentity.Remove(hash);
    }

    /// <summary>Gives an account back to the guest of this device, who must not have a new one yet.</summary>
    public void Unlink(Person person, Identity guest)
    {
        if (Find(guest) is { } owner && owner != person) return;
        foreach (string hash in person.Account.Identities.Values) byIdentity.Remove(hash);
        person.Account.Identities.Clear();
        Link(person, guest);
    }

    Person Add(Account account)
    {
        var person = new Person(account, Secrets.Sign(tokenKey, $"{account.Id}"));
        byId.Add(account.Id, person);
        nextId = Math.Max(nextId, account.Id + 1);
        foreach (string hash in account.Identities.Values) byIdentity[hash] = person;
        return person;
    }
}
