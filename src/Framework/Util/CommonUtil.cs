using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Quellin.Framework;

public static class CommonUtil
{
    /// <summary>32 lower-case hexadecimal digits.</summary>
#pragma warning disable CA5351 // the game server signs with it, and files are named by it
    public static string GetMD5FromString(string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));
#pragma warning restore CA5351

    /// <summary>Two decimals at most. What is no number comes back as it is.</summary>
    public static string RoundDecimals(string amount) => double.TryParse(amount, CultureInfo.InvariantCulture, out double number)
        ? Math.Round(number, 2).ToString(CultureInfo.InvariantCulture)
        : amount;

    public static string FormatWithCurrencySymbol(string amount, string code) => code.ToUpperInvariant() switch
    {
        "USD" => $"${amount}",
        "TL" => $"₺{amount}",
        "EUR" => $"€{amount}",
        "GBP" => $"£{amount}",
        _ => $"{amount} {code}",
    };
}
