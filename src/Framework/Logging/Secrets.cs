using System.Text.RegularExpressions;

namespace Quellin.Framework;

/// <summary>What no log may show, for logs leave the machine with a player's feedback.</summary>
public static partial class Secrets
{
    const string Names = @"(?:[\w-]*(?:token|secret|signature|email)|device_id|device_ifa|(?:player)?pin|receipt_id|key|ip|authorization|apple-authorization-code)";

    /// <summary>A copy with *** in place of each secret.</summary>
    public static string Mask(string text) => Secret().Replace(text, "${name}${sign}***");

    [GeneratedRegex($$"""
        (?<name> (?<![\w-]){{Names}}(?:\\*")?\s* )
        (?:
            (?<sign> =\s* ) [^\s&"']+                                           # in an address or a form
          | (?<sign> :\s*\\+" ) (?: [^\\] | (?>\\+)(?!") )*                         # in JSON that is a text in JSON
          | (?<sign> :\s*" ) (?:[^"\\]|\\.)*                                    # in JSON
          | (?<sign> :\s* ) (?:(?:Bearer|Basic)\s+)? [^\s"'\\{[,\]}]+           # a number in JSON, or a header
        )
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace | RegexOptions.Singleline)]
    private static partial Regex Secret();
}
