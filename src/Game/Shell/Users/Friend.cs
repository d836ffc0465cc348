/*
 * Holds a friend's data, read from the server's lists or built from the notice about a new friend.
 */
using System.Globalization;
using System.Text.Json.Serialization;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A friend from the server's lists. Entries are compared by reference.</summary>
public sealed class Friend : HttpPlayer
{
    /// <summary>
    /// Built at the first read and then kept, so the names have to be set before that.
    /// </summary>
    string? longName, shortName;

    public Friend() { }

    public Friend(NewFriendInfoResponse notice)
    {
        // The notice has a number, but the lists use text; the invariant culture keeps its form
        // the same on each computer.
        uid = notice.uid.ToString(CultureInfo.InvariantCulture);
        first_name = notice.firstName;
        last_name = notice.lastName;
        level = notice.level;
        (chips, Cash) = (notice.chips, notice.Cash);
        // The notice sends numbers as flags, and only 1 means yes.
        isOnline = notice.isOnline == 1;
        isInTable = notice.isInTable == 1;
        roomID = notice.roomID;
        (platform, platform_uid) = (notice.platformType, notice.platformUid);
        game_friend = installed = true;
    }

    public bool isOnline { get; set; }
    public bool isInTable { get; set; }
    public int roomID { get; set; }
    public int listIndex { get; set; }
    public long Cash { get; set; }

    /// <summary>
    /// A missing name becomes a dot: "Ann" without a last name gives "Ann .".
    /// </summary>
    [JsonIgnore] public string LongName => longName ??= $"{first_name ?? "."} {last_name ?? "."}";
    [JsonIgnore] public string ShortName => shortName ??= TextUtil.GetShortName(LongName);

    public bool HasSentCoins() => sent_coins != 0;
    public bool IsInJoinableTable() => isInTable;
}
