/*
 * Masks secret values with one regular expression that looks for a known name, then = or :, then a
 * value. LogMessage passes its text through it when the line is formatted.
 */
using System.Text.RegularExpressions;

namespace Quellin.Framework;

/// <summary>Values that must not appear in logs, because players send logs with their feedback.</summary>
public static partial class Secrets
{
    const string Names =
        @"(?:[\w-]*(?:token|secret|signature|email)|device_id|device_ifa|adid|(?:player)?pin|receipt_id|key|ip|authorization|apple-authorization-code)";

    /// <summary>Replaces each secret by ***.</summary>
    public static string Mask(string text) => Secret().Replace(text, "${name}${sign}***");

    /// <summary>
    /// Name and sign are kept: token=abc&amp;x=1 becomes token=***&amp;x=1. No alternative needs a
    /// closing quote, so a value that was cut off is masked too.
    /// </summary>
    [GeneratedRegex($$"""
        (?<name> (?<![\w-]){{Names}}(?:\\*")?\s* )
        (?:
            (?<sign> =\s* ) [^\s&"']+                                           # in an address or a form
          | (?<sign> :\s*\\+" ) (?: [^\\] | (?>\\+)(?!") )*                         # in JSON inside a JSON string
          | (?<sign> :\s*" ) (?:[^"\\]|\\.)*                                    # in JSON
          | (?<sign> :\s* ) (?:(?:Bearer|Basic)\s+)? [^\s"'\\{[,\]}]+           # a number in JSON, or a header
        )
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace | RegexOptions.Singleline)]
    private static partial Regex Secret();
}
