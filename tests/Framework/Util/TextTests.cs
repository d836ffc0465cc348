/*
 * Tests the static helpers that turn chips, names, durations and prices into text, convert seat
 * positions and strip emoji. Each case gives an input with its exact result, and the cases lie
 * mostly at limits such as rounding, a change of unit or empty input.
 */
namespace Quellin.Framework.Tests;

public class TextTests
{
    /// <summary>
    /// The unit is chosen before rounding: 999,999 is below a million, so it becomes 1,000K and not
    /// 1M. Negative amounts never reach the millions, whatever their size. Without showThousands,
    /// amounts below a million are written in full.
    /// </summary>
    [Theory]
    [InlineData(1_234, "1.23K", "1,234")]
    [InlineData(1_235, "1.24K", "1,235")]
    [InlineData(999_999, "1,000K", "999,999")]
    [InlineData(4, "0K", "4")]
    [InlineData(-2_500_000, "-2,500K", "-2,500,000")]
    [InlineData(1_000_000, "1M", "1 M")]
    [InlineData(1_500_000, "1.5M", "1.5 M")]
    [InlineData(2_500_000_000, "2.5B", "2.5 B")]
    [InlineData(1_234_567_890_123, "1,234.57B", "1,234.57 B")]
    public void Chips_are_abbreviated_by_their_size(long chips, string shortest, string usual)
    {
        Assert.Equal("1.234.567", TextUtil.GetFormattedChipString(1_234_567, ".", showMillions: false)); // must not affect the next call
        Assert.Equal(shortest, TextUtil.GetFormattedChipString(chips, showThousands: true, useWhiteSpace: false));
        Assert.Equal(usual, TextUtil.GetFormattedChipString(chips));
    }

    /// <summary>
    /// The double space must not produce an empty initial. The fox takes two chars in UTF-16, so an
    /// initial of one char would cut it in half.
    /// </summary>
    [Theory]
    [InlineData(null, "")]
    [InlineData("Marianne", "Marianne")]
    [InlineData("Aa Bb  Cc", "Aa B. C.")]
    [InlineData("Ana 🦊fox", "Ana 🦊.")]
    public void A_name_keeps_its_first_part_and_initials(string? name, string expected) => Assert.Equal(expected, TextUtil.GetShortName(name));

    /// <summary>
    /// 90,061 is 86,400 + 3,600 + 60 + 1. From one day on the first form shows only days and hours,
    /// while the second lets the hours grow past 24. The words leave out units that are zero, so 0
    /// gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(3_725, "01:02:05", "01:02:05", "1 hour, 2 minutes and 5 seconds")]
    [InlineData(90_061, "1d 1h", "25:01:01", "1 day, 1 hour, 1 minute and 1 second")]
    [InlineData(172_800, "2d 0h", "48:00:00", "2 days")]
    [InlineData(31_536_000 + 60, "365d 0h", "8760:01:00", "1 year and 1 minute")]
    [InlineData(0, "00:00:00", "00:00:00", "")]
    public void Durations_are_formatted_in_three_ways(long seconds, string withDays, string hours, string words)
    {
        Assert.Equal(withDays, TextUtil.FormatTime(seconds));
        Assert.Equal(hours, Utils.SecondsToStringFormatHMS(seconds));
        Assert.Equal(words, Utils.GetHumanReadableSeconds(seconds));
    }

    /// <summary>
    /// 4.999 is rounded to 5 and loses its decimals. The comma separates thousands, the code may be
    /// in lower case, and an amount that is no number is kept as it is.
    /// </summary>
    [Theory]
    [InlineData("4.999", "USD", "$5")]
    [InlineData("4.99", "gbp", "£4.99")]
    [InlineData("1,299.5", "TRY", "1299.5 TRY")]
    [InlineData("free", "EUR", "€free")]
    public void Prices_are_read_alike_on_every_computer(string amount, string code, string expected) =>
        Assert.Equal(expected, CommonUtil.FormatWithCurrencySymbol(CommonUtil.RoundDecimals(amount), code));

    /// <summary>
    /// The number is first written as "1.5 M". Digits keep their value as the index, the point is
    /// 11, M is 13, and the space stays.
    /// </summary>
    [Fact]
    public void Numbers_for_a_picture_font_become_tags() =>
        Assert.Equal("<sprite=1><sprite=11><sprite=5> <sprite=13>", TextUtil.ConvertIntToSpriteText(1_500_000));

    /// <summary>
    /// The view is (seat - own) modulo 4, so the own seat is always 0: seat 0 seen from 3 gives -3
    /// + 4 = 1. An own position of -1 counts like 3. The second assertion checks the way back.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 2), InlineData(2, 3, 1), InlineData(2, 2, 0), InlineData(3, 0, 1), InlineData(-1, 0, 1)]
    public void Each_player_sits_at_the_bottom_of_their_own_screen(int own, int seat, int view)
    {
        Assert.Equal(view, Utils.ConvertServerPositionToViewPosition(own, seat));
        Assert.Equal(seat, Utils.ConvertViewPositionToServerPosition(own, view));
    }

    /// <summary>
    /// Both halves of the fox have to go, while Polish letters and the heart stay.
    /// </summary>
    [Fact]
    public void Emoji_are_removed_from_a_text_as_a_whole() => Assert.Equal("Hi Żółć ♥", Utils.StripEmojis("Hi 🦊Żółć ♥"));
}
