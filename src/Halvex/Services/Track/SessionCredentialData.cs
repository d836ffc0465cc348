using System.Globalization;

namespace Quellin.Halvex.Services;

/// <summary>The user of a call and his credentials. "0" means none.</summary>
public sealed record SessionCredentialData(long Hvid = 0, string? Token = "0", string? Snuid = "0")
{
    /// <summary>Leaves out the token, because the text may be logged.</summary>
    public override string ToString() => $"hvid = {Hvid}";

    /// <summary>The text for files: user id, encrypted token and network id, separated by bars.</summary>
    public string Serialize(TokenProtector protector) => $"{Hvid.ToString(CultureInfo.InvariantCulture)}|{protector.Protect(Token)}|{Snuid}";

    /// <summary>Missing parts are null.</summary>
    public static SessionCredentialData Parse(string text, TokenProtector protector)
    {
        string[] parts = text.Split('|');
        _ = long.TryParse(parts[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long hvid);
        return new(hvid, parts.Length > 1 ? protector.Unprotect(parts[1]) : "0", parts.Length > 2 && parts[2] != "" ? parts[2] : "0");
    }
}
