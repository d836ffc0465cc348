namespace Quellin.Server;

/// <summary>Who is whose friend, and who has blocked whom. Knows no rules: features ask, and change it when their rules allow.</summary>
static class Relations
{
    public static bool IsFriendOf(this Person person, Person other) => person.Account.Contacts.Friends.Contains(other.Account.Id);

    public static IEnumerable<Person> FriendsOf(this People people, Person person) => person.Account.Contacts.Friends.Select(people.Find).OfType<Person>();

    public static bool HasBlocked(this Person person, Person other) => person.Account.Contacts.Blocked.Contains(other.Account.Id);

    /// <summary>One of them has blocked the other.</summary>
    public static bool IsSeparatedFrom(this Person person, Person other) => person.HasBlocked(other) || other.HasBlocked(person);

    public static void Befriend(this Person person, Person other)
    {
        person.Account.Contacts.Friends.Add(other.Account.Id);
        other.Account.Contacts.Friends.Add(person.Account.Id);
    }

    public static void EndFriendship(this Person person, Person other)
    {
        person.Account.Contacts.Friends.Remove(other.Account.Id);
        other.Account.Contacts.Friends.Remove(person.Account.Id);
    }
}

/// <summary>What an account keeps of others, by their ids. Friendship stands on both sides, a block only with who made it.</summary>
sealed class Contacts
{
    public HashSet<long> Friends { get; set; } = [];
    public HashSet<long> Blocked { get; set; } = [];
}

sealed partial class Account
{
    public Contacts Contacts { get; set; } = new();
}
