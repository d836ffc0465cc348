/*
 * Handles friendship between two players from the request to its end, and blocking, while keeping
 * both accounts, the inbox and both clients in step. A pending request exists twice: in the
 * asker's Contacts.Requests with its day, and as a message in the other player's inbox. Ask
 * creates both and Forget removes both. The four game requests pass through Limit before their
 * handlers run, the HTTP calls don't. Accept serves an accepted answer as well as two requests
 * that cross, and makes the friendship through Make.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Asking for friendship, accepting, ending it, and blocking.</summary>
sealed class Friendships(Calendar calendar, People people, Presence presence, RateLimit limit, Inbox inbox, GameMessages messages,
    CoinGifts coins)
{
    /// <summary>For these requests and invitations together, because they disturb other players.</summary>
    public const int MostRequestsPerMinute = 30;

    const int MostRewards = 10; // a day

    public void Register(Routes routes)
    {
        routes.On<AddFriendRequest>((person, request) => Limit(person, request, Ask));
        routes.On<AddFriendRespondRequest>((person, request) => Limit(person, request, Answer));
        routes.On<RemoveFriendRequest>((person, request) => Limit(person, request, Remove));
        routes.On<BlockUserRequest>((person, request) => Limit(person, request, Block));
        routes.Http("installed_friends", call =>
            new JsonArray([.. people.FriendsOf(call.Person).Take(Contacts.MostFriends).Select(friend => Describe(call.Person, friend))]));
        routes.Http("not_installed_friends", _ => new JsonArray());
        routes.Http("delete_friends", call => RemoveAll(call.Person, call["friend_uids"]));
        routes.OnWelcome(AddBlocks);
    }

    void Limit<T>(Person person, T request, Action<Person, T> handle) where T : Request
    {
        // A request over the limit is refused before its handler sees it, so it changes nothing.
        if (limit.Take(person)) handle(person, request);
        else person.Refuse(request.Command, Refusal.Other);
    }

    void Ask(Person person, AddFriendRequest request)
    {
        var today = calendar.Today;
        var contacts = person.Account.Contacts;
        // Old requests go first, because MayAsk counts the remaining ones against the limit.
        contacts.ForgetOld(today);
        if (people.Find(request.uid) is not { } other || !MayAsk(person, other))
        {
            person.Refuse(request.Command, Refusal.Other);
            return;
        }
        // Asking again is ignored without a refusal, and the other player isn't disturbed a second
        // time.
        if (contacts.HasAsked(other.Account.Id, today)) return;
        // If B has asked A and A now asks B, both want it, so they become friends at once without
        // another request.
        if (other.Account.Contacts.HasAsked(person.Account.Id, today))
        {
            Accept(person, other);
            return;
        }
        // The inbox comes first: if it takes no message, no request is recorded that the other
        // player couldn't find. RequestOf below also needs the message to be there, for its id.
        if (!inbox.AskForFriendship(other, person))
        {
            person.Refuse(request.Command, Refusal.Other);
            return;
        }
        contacts.Requests[other.Account.Id] = today;
        other.Send(RequestOf(person, other));
    }

    bool MayAsk(Person person, Person other)
    {
        var (own, others) = (person.Account.Contacts, other.Account.Contacts);
        // A rejection counts only on its own day; on the next one the player may ask again.
        bool wasRejected = others.Rejected.TryGetValue(person.Account.Id, out var day) && day == calendar.Today;
        // The last two conditions belong together: the player's own requests have reached the
        // limit, and this one isn't among them. One that is already there takes no further place.
        bool isFull = own.HasAllFriends || others.HasAllFriends
            || own.Requests.Count >= Contacts.MostRequests && !own.Requests.ContainsKey(other.Account.Id);
        return person != other && !own.Friends.Contains(other.Account.Id) && !person.IsSeparatedFrom(other) && !wasRejected && !isFull;
    }

    void Answer(Person person, AddFriendRespondRequest request)
    {
        // 1 accepts, and any other number rejects.
        bool accepts = request.action == 1;
        if (people.Find(request.uid) is { } asker && asker.Account.Contacts.HasAsked(person.Account.Id, calendar.Today))
        {
            if (accepts) Accept(person, asker);
            else
            {
                Forget(person, asker);
                person.Account.Contacts.Rejected[asker.Account.Id] = calendar.Today;
            }
        }
        // Reached with no friendship if nobody had asked or if one of the two lists was full in
        // Accept. A player who accepts someone who is a friend already gets no refusal, nor does
        // one who rejects.
        if (accepts && !person.Account.Contacts.Friends.Contains(request.uid)) person.Refuse(request.Command, Refusal.Other);
    }

    void Accept(Person person, Person asker)
    {
        // Before the check for full lists, so that an accepted request disappears even if no
        // friendship comes of it.
        Forget(person, asker);
        if (person.Account.Contacts.HasAllFriends || asker.Account.Contacts.HasAllFriends) return;
        Make(person, asker);
        // The single & is needed: both sets must be filled, and && would skip the second if the
        // first already had the entry. Only a pair new to both sides is rewarded, so ending and
        // renewing a friendship doesn't earn a second gift.
        bool isFirstTime = person.Account.Contacts.Known.Add(asker.Account.Id) & asker.Account.Contacts.Known.Add(person.Account.Id);
        if (!isFirstTime) return;
        Reward(person, asker);
        Reward(asker, person);
    }

    /// <summary>Makes them friends and tells both.</summary>
    public void Make(Person person, Person other)
    {
        // Nothing is checked here, neither limits nor blocks, and no reward is given; that is up
        // to the caller.
        person.Befriend(other);
        person.Send(NewFriend(other));
        other.Send(NewFriend(person));
    }

    void Reward(Person person, Person friend)
    {
        // Each of the two has a daily count of their own, so one may get a reward while the other
        // has reached the limit.
        if (person.Account.Contacts.Rewards.TryAdd(calendar.Today, MostRewards)) messages.GiveForFriendship(person, friend);
    }

    /// <summary>Removes the request, also from the inbox.</summary>
    static void Forget(Person person, Person asker)
    {
        // Works in one direction only, from the asker to the person. The inbox is left alone if
        // there was no such request.
        if (asker.Account.Contacts.Requests.Remove(person.Account.Id)) Inbox.ForgetRequest(person, asker);
    }

    void Remove(Person person, RemoveFriendRequest request)
    {
        if (people.Find(request.uid) is { } friend && End(person, friend)) person.Send(new RemoveFriendResponse { uid = request.uid });
        else person.Refuse(request.Command, Refusal.NoFriend);
    }

    bool RemoveAll(Person person, string ids)
    {
        // Ids that are malformed, unknown or not of a friend are skipped, and the answer is true
        // all the same: "5,x,7" ends the friendships with 5 and 7.
        foreach (string id in ids.Split(','))
            if (long.TryParse(id, CultureInfo.InvariantCulture, out long uid) && people.Find(uid) is { } friend) End(person, friend);
        return true;
    }

    /// <returns>False if they were no friends.</returns>
    static bool End(Person person, Person friend)
    {
        if (!person.Account.Contacts.Friends.Contains(friend.Account.Id)) return false;
        person.EndFriendship(friend);
        // Only the other player is told here. Telling the person is left to the callers, because
        // RemoveAll already answers over HTTP.
        friend.Send(new RemoveFriendResponse { uid = person.Account.Id });
        return true;
    }

    void Block(Person person, BlockUserRequest request)
    {
        var blocked = person.Account.Contacts.Blocked;
        // 0 unblocks and 1 blocks; other numbers are refused. The limit applies only to blocking,
        // so a full list can still be shortened.
        bool isPossible = request.action == 0 || request.action == 1 && blocked.Count < Contacts.MostBlocked;
        if (people.Find(request.uid) is not { } other || other == person || !isPossible)
        {
            person.Refuse(request.Command, Refusal.Other);
            return;
        }
        // False if the list already was as requested. The player still gets the confirmation, but
        // the other one hears nothing.
        bool isChange = request.action == 1 ? blocked.Add(request.uid) : blocked.Remove(request.uid);
        var notice = new BlockUserResponse { blockerUID = person.Account.Id, blockeeUID = request.uid, action = request.action };
        person.Send(notice);
        if (!isChange) return;
        other.Send(notice);
        if (request.action == 0) return;
        // Either of them may have asked the other, so both directions are cleared before the
        // friendship ends.
        Forget(person, other);
        Forget(other, person);
        if (End(person, other)) person.Send(new RemoveFriendResponse { uid = request.uid });
    }

    void AddBlocks(Person person, LoginResponse welcome)
    {
        welcome.UsersIBlocked = [.. person.Account.Contacts.Blocked];
        // An account lists only whom it has blocked itself, so the opposite direction takes a
        // search through all people.
        welcome.UsersBlockedMe = [.. from other in people.All where other.HasBlocked(person) select other.Account.Id];
    }

    static AddFriendResponse RequestOf(Person asker, Person other)
    {
        var account = asker.Account;
        return new()
        {
            uid = other.Account.Id,
            RequesterUid = account.Id,
            RequesterFirstName = account.FirstName,
            RequesterLastName = account.LastName,
            RequesterChips = account.Balance,
            RequesterLevel = account.Level,
            PlatformUid = account.PlatformUid,
            PlatformType = account.Platform,
            NotificationUid = Inbox.FindRequest(other, asker)?.Id ?? 0,
        };
    }

    NewFriendInfoResponse NewFriend(Person friend)
    {
        var (account, place) = (friend.Account, presence.Of(friend));
        return new()
        {
            uid = account.Id,
            chips = account.Balance,
            firstName = account.FirstName,
            lastName = account.LastName ?? "",
            level = account.Level,
            isOnline = place.IsOnline,
            isInTable = place.IsPlaying,
            roomID = place.RoomId,
            platformUid = account.PlatformUid,
            platformType = account.Platform,
            Cash = account.Cash,
        };
    }

    JsonObject Describe(Person person, Person friend)
    {
        var row = Leaders.Describe(friend.Account);
        row["last_name"] = friend.Account.LastName ?? "";
        // A number here, but a true or false in the next line.
        row["sent_coins"] = coins.HasSent(person, friend.Account.Id) ? 1 : 0;
        row["game_friend"] = person.Account.Contacts.Friends.Contains(friend.Account.Id);
        return row;
    }
}
