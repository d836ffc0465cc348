/*
 * Stateless helpers for texts: an MD5 digest of the UTF-8 bytes, rounding and currency labels.
 * Numbers are read and written in the invariant culture, so the decimal separator is a point
 * whatever the computer's settings are.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Quellin.Framework;

public static class CommonUtil
{
    /// <summary>The hash as 32 lower-case hexadecimal digits.</summary>
#pragma warning disable CA5351 // the game server's signatures and the names of cached files use it
    public static string GetMD5FromString(string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));
#pragma warning restore CA5351

    /// <summary>Rounds to two decimals. A text that isn't a number is returned unchanged.</summary>
    public static string RoundDecimals(string amount) => double.TryParse(amount, CultureInfo.InvariantCulture, out double number)
        ? Math.Round(number, 2).ToString(CultureInfo.InvariantCulture)
        : amount;

    /// <summary>
    /// The code is matched in any case, but an unknown one is printed as given: "5" with "usd"
    /// becomes "$5", with "chf" it becomes "5 chf".
    /// </summary>
    public static string FormatWithCurrencySymbol(string amount, string code) => code.ToUpperInvariant() switch
    {
        "USD" => $"${amount}",
        "TL" => $"₺{amount}",
        "EUR" => $"€{amount}",
        "GBP" => $"£{amount}",
        _ => $"{amount} {code}",
    };
}
