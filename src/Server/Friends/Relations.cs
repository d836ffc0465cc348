using System.Text.Json.Serialization;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Friendships and blocks. This class has no rules: the features decide when they may change.</summary>
static class Relations
{
    public static bool IsFriendOf(this Person person, Person other) =>
        person.Account.Contacts.Friends.Contains(other.Account.Id) || AreFacebookFriends(person, other);

    public static IEnumerable<Person> FriendsOf(this People people, Person person) =>
        person.UsesFacebook()
            ? people.All.Where(person.IsFriendOf)
            : person.Account.Contacts.Friends.Select(people.Find).OfType<Person>();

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

    /// <summary>Whether one of the account's logins is Facebook.</summary>
    public static bool UsesFacebook(this Person person) => person.Account.Identities.ContainsKey(LoginPlatform.FACEBOOK);

    // All users of the simulated Facebook are friends.
    static bool AreFacebookFriends(Person person, Person other) =>
        person != other && person.UsesFacebook() && other.UsesFacebook() && !person.IsSeparatedFrom(other);
}

/// <summary>An account's relations to others, by their ids. Only friendships are stored for both sides.</summary>
sealed class Contacts
{
    public const int MostFriends = 1000, MostBlocked = 1000, MostRequests = 50, DaysOfRequest = 7;

    public HashSet<long> Friends { get; set; } = [];
    public HashSet<long> Blocked { get; set; } = [];

    /// <summary>All friends so far, including former ones, because there is a reward only for the first time.</summary>
    public HashSet<long> Known { get; set; } = [];

    /// <summary>Whom the player has asked for friendship, and on which day.</summary>
    public Dictionary<long, DateOnly> Requests { get; set; } = [];

    /// <summary>Whose request the player has rejected, and on which day.</summary>
    public Dictionary<long, DateOnly> Rejected { get; set; } = [];

    public DailyCount Rewards { get; set; } = new();

    /// <summary>There is no room for another friend.</summary>
    [JsonIgnore] public bool HasAllFriends => Friends.Count >= MostFriends;

    public bool HasAsked(long id, DateOnly today) => Requests.TryGetValue(id, out var day) && today < day.AddDays(DaysOfRequest);

    public void ForgetOld(DateOnly today)
    {
        foreach (long id in Requests.Keys.Where(id => !HasAsked(id, today)).ToList()) Requests.Remove(id);
        foreach (long id in Rejected.Where(entry => entry.Value != today).Select(entry => entry.Key).ToList()) Rejected.Remove(id);
    }
}

sealed partial class Account
{
    public Contacts Contacts { get; set; } = new();
}
