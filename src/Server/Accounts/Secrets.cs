using System.Security.Cryptography;
using System.Text;

namespace Quellin.Server;

static class Secrets
{
    /// <summary>128 random bits in 32 lower-case hexadecimal digits.</summary>
    public static string New() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>Signs a text. The signature can't be created without the key.</summary>
    public static string Sign(string key, string text) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(text)));

    /// <summary>Takes the same time for any two texts, so that a secret can't be guessed character by character.</summary>
    public static bool AreEqual(string one, string other) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(one), Encoding.UTF8.GetBytes(other));
}
