using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Identifies the player who signs in: by the device of a guest, or by the token of his account at another platform.</summary>
readonly record struct Identity(LoginPlatform Platform, string Proof)
{
    const int LongestName = 30;

    /// <summary>The player's name in the Facebook stand-in, which puts it before the secret. Null if there is none.</summary>
    public string? Name
    {
        get
        {
            int end = Platform is LoginPlatform.FACEBOOK ? Proof.LastIndexOf(':') : -1;
            string name = end < 0 ? "" : VisibleText.Of(Proof[..end]);
            var letters = new StringInfo(name);
            return name == "" ? null : letters.LengthInTextElements > LongestName ? letters.SubstringByTextElements(0, LongestName) : name;
        }
    }

    public string Hash => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{Platform} {Proof}")));
}
