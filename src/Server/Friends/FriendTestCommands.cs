using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// "friends UID UID" makes two players friends; "crowd UID N" gives a player N new accounts as friends, "facebook" behind it those of
/// Facebook.
/// </summary>
sealed class FriendTestCommands(Loop loop, People people, Friendships friendships)
{
    public void Register(Routes routes)
    {
        routes.TestCommand("friends", words => friendships.Make(words.Person(0), words.Person(1)));
        routes.TestCommand("crowd", words =>
            AddFriends(words.Person(0), words.Number(1), words.Has("facebook") ? LoginPlatform.FACEBOOK : LoginPlatform.GUEST));
    }

    void AddFriends(Person person, int count, LoginPlatform platform)
    {
        for (int number = 0; number < count; number++)
        {
            var friend = people.Make(new(platform, Secrets.New()), loop.Now);
            friend.Account.Platform = platform;
            if (platform is LoginPlatform.FACEBOOK) friend.Account.PlatformUid = friend.Account.Id;
            person.Befriend(friend);
        }
    }
}
