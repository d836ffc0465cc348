using System.Globalization;

namespace Quellin.Protocol;

/// <summary>A player as a seat, a profile, a chat line or an invitation shows them.</summary>
public sealed class User : IEquatable<User>
{
    public const string COMPUTER_NAME = "Computer";

    /// <summary>A computer that takes a seat, or nobody yet.</summary>
    public User(bool isBot = false) => (this.isBot, first_name) = (isBot, isBot ? COMPUTER_NAME : null);

    /// <param name="print">Null in a refusal, which is about nobody.</param>
    public User(BasicUserInfoPrint? print)
    {
        if (print == null) return;
        (uid, first_name, last_name) = (TextOf(print.UserId), print.FirstName, print.LastName);
        (platform, platformUID) = (print.PlatformType, print.PlatformUid);
        (level, chips, Cash) = (print.Level, print.Chips, print.Cash);
    }

    public User(TablePlayerBasicInfoPrint print) : this((BasicUserInfoPrint)print) => isBot = print.IsBot == 1;

    public User(TableUser seat)
    {
        (uid, first_name, last_name) = (seat.uid, seat.FirstName, seat.LastName);
        (platform, platformUID) = (seat.PlatformType, seat.PlatformUid);
    }

    public User(OpponentsFoundResponse.OpponentsPrint opponent)
    {
        (uid, first_name, last_name) = (TextOf(opponent.UserId), opponent.FirstName, opponent.LastName);
        (platform, platformUID) = (opponent.PlatformType, opponent.PlatformId);
    }

    public string? uid { get; set; }
    public string? first_name { get; set; }
    public string? last_name { get; set; }
    public int level { get; set; }
    public long chips { get; set; }
    public long platformUID { get; set; }
    public bool isBot { get; set; }
    public LoginPlatform platform { get; set; }
    public long Cash { get; set; }
    public bool IsSpectator { get; set; }

    public bool isGuest => platform == LoginPlatform.GUEST;
    public bool isFacebookUser => platform == LoginPlatform.FACEBOOK;
    public bool isAppleUser => platform == LoginPlatform.APPLE;

    public string? fullName => isBot ? COMPUTER_NAME : last_name == null ? first_name : $"{first_name} {last_name}";

    /// <summary>0 when there is no number.</summary>
    public long longUID => long.TryParse(uid, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public bool IsNull() => uid is null or "0";

    public bool Equals(User? other) => other is not null && uid == other.uid && platformUID == other.platformUID;
    public override bool Equals(object? other) => Equals(other as User);
    public override int GetHashCode() => HashCode.Combine(uid, platformUID);

    public static bool operator ==(User? one, User? other) => Equals(one, other);
    public static bool operator !=(User? one, User? other) => !Equals(one, other);

    static string TextOf(long id) => id.ToString(CultureInfo.InvariantCulture);
}
