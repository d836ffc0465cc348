/*
 * Gathers what different messages tell about a player into one mutable object. Each constructor
 * copies what its source offers and leaves the rest at the defaults, so a level or balance of 0
 * can also mean that it wasn't sent. Numeric ids become culture-independent text in uid, which
 * longUID parses back. Equality rests on uid and platformUID alone.
 */
using System.Globalization;

namespace Quellin.Protocol;

/// <summary>A player, with what seats, profiles, chat messages and invitations show of him.</summary>
public sealed class User : IEquatable<User>
{
    public const string COMPUTER_NAME = "Computer";

    /// <summary>A computer player at a seat, or a user whose data is set later.</summary>
    public User(bool isBot = false) => (this.isBot, first_name) = (isBot, isBot ? COMPUTER_NAME : null);

    /// <param name="print">Null in a refusal that concerns no user.</param>
    public User(BasicUserInfoPrint? print)
    {
        // Leaves uid null, so IsNull() is true for the result.
        if (print == null) return;
        uid = TextOf(print.UserId);
        first_name = print.FirstName;
        last_name = print.LastName;
        platform = print.PlatformType;
        platformUID = print.PlatformUid;
        level = print.Level;
        chips = print.Chips;
        Cash = print.Cash;
    }

    /// <summary>
    /// Copies the common fields first and then marks computer players. first_name keeps the name
    /// from the message, but fullName shows COMPUTER_NAME for them.
    /// </summary>
    public User(TablePlayerBasicInfoPrint print) : this((BasicUserInfoPrint)print) => isBot = print.IsBot == 1;

    /// <summary>
    /// A seat provides no level or balances here, so these stay 0.
    /// </summary>
    public User(TableUser seat)
    {
        uid = seat.uid;
        first_name = seat.FirstName;
        last_name = seat.LastName;
        platform = seat.PlatformType;
        platformUID = seat.PlatformUid;
    }

    public User(OpponentsFoundResponse.OpponentsPrint opponent)
    {
        uid = TextOf(opponent.UserId);
        first_name = opponent.FirstName;
        last_name = opponent.LastName;
        platform = opponent.PlatformType;
        platformUID = opponent.PlatformId;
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

    /// <summary>
    /// A computer player's own names are ignored. Without a last name the first stands alone,
    /// without a trailing space.
    /// </summary>
    public string? fullName => isBot ? COMPUTER_NAME : last_name == null ? first_name : $"{first_name} {last_name}";

    /// <summary>0 if the id isn't a number.</summary>
    public long longUID => long.TryParse(uid, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// A missing id in a message arrives as the number 0 and so becomes "0", which counts like
    /// null.
    /// </summary>
    public bool IsNull() => uid is null or "0";

    /// <summary>
    /// Names, level and balances don't matter, so an older and a newer state of the same player are
    /// equal.
    /// </summary>
    public bool Equals(User? other) => other is not null && uid == other.uid && platformUID == other.platformUID;
    public override bool Equals(object? other) => Equals(other as User);
    /// <summary>
    /// Both properties can be set, so they mustn't change while the user is in a hash set or is a
    /// dictionary key.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(uid, platformUID);

    /// <summary>
    /// Calls the static object.Equals, which handles null on either side: two nulls are equal, and
    /// one null is unequal to any user.
    /// </summary>
    public static bool operator ==(User? one, User? other) => Equals(one, other);
    public static bool operator !=(User? one, User? other) => !Equals(one, other);

    static string TextOf(long id) => id.ToString(CultureInfo.InvariantCulture);
}
