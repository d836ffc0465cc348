using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

public enum UserStatus { NORMAL, BANNED, VOICEBANNED }

/// <summary>The player who is signed in, with his friends and the data from the login responses.</summary>
public sealed class UserModel(IEngineTime time, BuildInfo build)
{
    /// <summary>An empty user if nobody is signed in; never null.</summary>
    public User user { get; private set; } = new();

    public string? uid_hex { get; set; }
    public string? locale { get; set; }
    public string? email { get; set; }
    public UserStatus status { get; set; }
    public int status_left { get; set; }
    public int experiencePercentage { get; set; }
    public ulong current_exp { get; set; }
    public bool is_payer { get; private set; }

    /// <summary>True if the account was signed in on another device.</summary>
    public bool hasAnotherConnection { get; set; }

    public PopupData? popupData { get; set; }
    public TimeBonusData? timeBonusData { get; set; }
    public GameSettings? gameSettings { get; set; }
    public List<Friend> friends { get; private set; } = [];
    public int numberOfOnlineFriends { get; set; }
    public int numberOfUnreadMessages { get; set; }
    public List<string> usersBlockedMe { get; } = [];
    public List<string> usersIBlocked { get; } = [];

    /// <summary>Seconds from the program's start to the last socket login.</summary>
    public float loginTime { get; private set; }

    /// <summary>The id of the friend whose conversation opens automatically; 0 for none.</summary>
    public long AutoOpenMessage { get; set; }

    /// <summary>True if the login has returned the player to a running game.</summary>
    public bool reconnectedWhilePlaying { get; set; }

    public UserBanModel banModel { get; private set; } = new();
    public bool IsUserLoggedIn { get; set; }

    /// <summary>False after three missed turns, until the player reports back.</summary>
    public bool IsActive { get; set; } = true;

    public GameResultHistoryInSameTable GameResultHistoryInSameTable;

    public string? GiftsVersion { get; set; }
    public Dictionary<string, string>? Files { get; set; }
    public Dictionary<string, BundleModel>? Bundles { get; set; }

    public bool IsNewUser => build.IsFirstRun && user.level == 1;
    public string? Theme => gameSettings?.game_theme;
    public bool IsDefaultTheme => gameSettings == null || Theme == "default";
    public bool HasAutoMessage => AutoOpenMessage > 0;

    /// <summary>Applies the response to the HTTP login.</summary>
    public void Load(HttpLoginInnerModel login)
    {
        var account = login.User!;
        user.uid = account.Uid;
        user.first_name = account.FirstName;
        user.last_name = account.LastName;
        user.level = account.Level;
        uid_hex = account.UidHex;
        locale = account.Locale;
        email = account.Email;
        (status, status_left) = (account.Status, account.StatusLeft);
        popupData = account.PopupData;
        timeBonusData = account.TimeBonus;
        timeBonusData?.receivedTime = time.RealtimeSinceStartup;
        gameSettings = login.GameSettings;
        banModel.Load(account.ActiveBans);
        GiftsVersion = account.GiftsVersion;
        AutoOpenMessage = account.OpenInboxUid;
        Files = login.Files;
    }

    /// <summary>Applies the response to the socket login. The names are known from the HTTP login.</summary>
    public void LoadUser(LoginResponseUser login)
    {
        user.uid = login.uid;
        (user.platform, user.platformUID) = (login.platform, login.platformUID);
        user.level = login.level;
        user.chips = login.chips;
        user.Cash = login.Cash;
        (experiencePercentage, current_exp) = (login.experiencePercentage, login.experience);
        loginTime = time.RealtimeSinceStartup;
    }

    public void SetBlocked(List<string>? byMe, List<string>? me)
    {
        usersIBlocked.Clear();
        usersIBlocked.AddRange(byMe ?? []);
        usersBlockedMe.Clear();
        usersBlockedMe.AddRange(me ?? []);
    }

    public void Reset()
    {
        user = new();
        uid_hex = locale = email = null;
        status = UserStatus.NORMAL;
        status_left = experiencePercentage = numberOfOnlineFriends = 0;
        current_exp = 0;
        is_payer = false;
        friends.Clear();
        usersBlockedMe.Clear();
        usersIBlocked.Clear();
        banModel = new();
        timeBonusData = null;
        IsUserLoggedIn = reconnectedWhilePlaying = false;
        loginTime = 0;
        GameResultHistoryInSameTable.Reset();
        IsActive = true;
    }

    public string GetFirstName(bool toUpper)
    {
        string name = user.isGuest ? "Guest" : user.first_name ?? "";
        return toUpper ? name.ToUpperInvariant() : name;
    }

    public void SetInstalledFriends(List<Friend> friends) => this.friends = friends;

    /// <summary>Online friends come first, then those with more chips.</summary>
    public void SortInstalledFriends() =>
        friends.Sort((one, other) => (other.isOnline, other.chips).CompareTo((one.isOnline, one.chips)));

    public Friend? GetFriend(string? uid)
    {
        int place = IndexOf(uid);
        if (place < 0) return null;
        friends[place].listIndex = place;
        return friends[place];
    }

    public Friend? RemoveFriend(long uid) => RemoveFriend(uid.ToString(CultureInfo.InvariantCulture));

    public Friend? RemoveFriend(string uid)
    {
        int place = IndexOf(uid);
        if (place < 0) return null;
        var friend = friends[place];
        friends.RemoveAt(place);
        return friend;
    }

    public void RemoveFriends(long[]? uids)
    {
        foreach (long uid in uids ?? []) RemoveFriend(uid);
    }

    /// <summary>Replaces an older entry of the same friend.</summary>
    public void AddFriend(Friend friend)
    {
        friends.RemoveAll(other => other.uid == friend.uid);
        friends.Insert(friend.isOnline ? 0 : friends.Count, friend);
    }

    public int CalculateNumberOfOnlineFriends() => numberOfOnlineFriends = friends.Count(friend => friend.isOnline);

    /// <summary>0: no friend. 1: a friend from the game. 2: a friend from another platform.</summary>
    public int IsFriendWith(long uid)
    {
        int place = IndexOf(uid.ToString(CultureInfo.InvariantCulture));
        return place < 0 ? 0 : friends[place].game_friend ? 1 : 2;
    }

    public void ResetDailyBonus()
    {
        if (popupData != null) popupData.dailybonus = null;
    }

    /// <summary>True if one of the two players has blocked the other.</summary>
    public bool IsSeparatedFrom(long uid)
    {
        string id = uid.ToString(CultureInfo.InvariantCulture);
        return usersIBlocked.Contains(id) || usersBlockedMe.Contains(id);
    }

    /// <summary>False if they are friends already, or if one has blocked the other.</summary>
    public bool CanBefriend(long uid) => IsFriendWith(uid) == 0 && !IsSeparatedFrom(uid);

    public long ConsumeAutoOpenMessage()
    {
        long uid = AutoOpenMessage;
        AutoOpenMessage = 0;
        return uid;
    }

    int IndexOf(string? uid) => friends.FindIndex(friend => friend.uid == uid);
}
