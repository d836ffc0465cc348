/*
 * Lets callers format chips and names directly on a number, a string or a user that may be null.
 * Both chip methods end in TextUtil.GetFormattedChipString and both short-name methods in
 * TextUtil.GetShortName, so the two forms of each agree.
 */
using Quellin.Protocol;

namespace Quellin.Framework;

/// <summary>Shortcuts for chips and names.</summary>
public static class QuellinExtensions
{
    public const string NullUserName = "Undefined", NullUserChips = "-";

    public static string ToChipFormat(
        this long chipAmount, string groupSeparator = ",", bool showThousands = false, bool showMillions = true, bool showBillions = true) =>
        TextUtil.GetFormattedChipString(chipAmount, groupSeparator, showThousands, showMillions, showBillions);

    /// <summary>
    /// Only a missing user gives the placeholder; a user with 0 chips goes through the formatter
    /// like others.
    /// </summary>
    public static string Chips(this User? user, string separator = ",", bool showThousands = false, bool showMillions = true, bool showBillions = true) =>
        user is null ? NullUserChips : user.chips.ToChipFormat(separator, showThousands, showMillions, showBillions);

    /// <summary>
    /// Unlike FirstName, this doesn't check isBot, so a substitute appears under the short form of
    /// its own full name.
    /// </summary>
    public static string ShortName(this User? user) => user is null ? NullUserName : TextUtil.GetShortName(user.fullName);

    /// <summary>A substitute is the computer for everybody, also for those who know another name of it.</summary>
    public static string? FirstName(this User? user) => user is { isBot: true } ? User.COMPUTER_NAME : user?.first_name;

    public static string ToShortNameFormat(this string fullName) => TextUtil.GetShortName(fullName);
}
