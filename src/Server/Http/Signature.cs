using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>Checks that a call was signed with the shared key, and not long ago.</summary>
sealed class Signature(string key, TimeProvider clock)
{
    static readonly TimeSpan MaxClockDifference = TimeSpan.FromMinutes(10);

    /// <param name="uid">The user id that was signed.</param>
    public bool IsValid(IQueryCollection query, string uid)
    {
        string time = query["time"].ToString();
        return long.TryParse(time, NumberStyles.None, CultureInfo.InvariantCulture, out long sent)
            && Math.Abs((double)clock.GetUtcNow().ToUnixTimeMilliseconds() - sent) <= MaxClockDifference.TotalMilliseconds
            && Secrets.AreEqual(query["key"].ToString(), Of(uid, time));
    }

#pragma warning disable CA5351 // The game signs with MD5.
    string Of(string uid, string time) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key + uid + time)));
#pragma warning restore CA5351
}
