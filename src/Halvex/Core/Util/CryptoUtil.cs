using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;

namespace Quellin.Halvex.Core;

public static class CryptoUtil
{
    public static byte[] ComputeHMACSHA256Hash(byte[] key, byte[] data) => HMACSHA256.HashData(key, data);

    [SuppressMessage("Security", "CA5350", Justification = "For those who ask for it by name. It protects nothing.")]
    public static byte[] ComputeSHA1Hash(byte[] data) => SHA1.HashData(data);
}
