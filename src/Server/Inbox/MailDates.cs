/*
 * Puts the time since sending into words, or into a date after a week; the first case that fits
 * wins.
 */
using System.Globalization;

namespace Quellin.Server;

/// <summary>When something was sent, as the inbox shows it.</summary>
static class MailDates
{
    const int DaysInWords = 7;

    public static string Describe(DateTimeOffset sent, DateTimeOffset now)
    {
        var age = now - sent;
        // Counts midnights, not 24 hours: sent at 23:00 and read at 01:00 is "Yesterday", but
        // 23:50 to 00:10 is "20 minutes ago".
        int days = DateOnly.FromDateTime(now.DateTime).DayNumber - DateOnly.FromDateTime(sent.DateTime).DayNumber;
        return age.TotalMinutes < 1 ? "Just now"
            : age.TotalHours < 1 ? Ago((int)age.TotalMinutes, "minute")
            : days < 1 ? Ago((int)age.TotalHours, "hour")
            : days == 1 ? "Yesterday"
            : days < DaysInWords ? Ago(days, "day")
            : sent.ToString(sent.Year == now.Year ? "d MMMM" : "d MMMM yyyy", CultureInfo.InvariantCulture);
    }

    static string Ago(int count, string unit) => $"{count} {unit}{(count == 1 ? "" : "s")} ago";
}
