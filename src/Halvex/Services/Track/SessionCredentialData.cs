using System.Globalization;

namespace Quellin.Halvex.Services;

/// <summary>Whose a call is, and what proves it to the services. "0" stands for nothing.</summary>
public sealed record SessionCredentialData(long Hvid = 0, string? Token = "0", string? Snuid = "0")
{
    /// <summary>The proof must not end in a log.</summary>
    public override string ToString() => $"hvid = {Hvid}";

    /// <summary>For a file: user id, protected token and network id with bars between them.</summary>
    public string Serialize(TokenProtector protector) => $"{Hvid.ToString(CultureInfo.InvariantCulture)}|{protector.Protect(Token)}|{Snuid}";

    /// <summary>What is missing stays nothing.</summary>
    public static SessionCredentialData Parse(string text, TokenProtector protector)
    {
        string[] parts = text.Split('|');
        _ = long.TryParse(parts[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long hvid);
        return new(hvid, parts.Length > 1 ? protector.Unprotect(parts[1]) : "0", parts.Length > 2 && parts[2] != "" ? parts[2] : "0");
    }
}
