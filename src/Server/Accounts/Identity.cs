using System.Security.Cryptography;
using System.Text;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>By what a login shows who it is: the device of a guest, the token of an account elsewhere.</summary>
readonly record struct Identity(LoginPlatform Platform, string Proof)
{
    public string Hash => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{Platform} {Proof}")));
}
