/*
 * Carries lists of texts, nulls included, through a single string to and from the store's plug-in,
 * and reads error codes and flags from texts.
 */
using System.Globalization;
using System.Text;

namespace Quellin.Game;

/// <summary>Encodes lists of texts for the store's plug-in: each text in Base64, separated by |.</summary>
public static class StringHelper
{
    /// <summary>
    /// Base64 never contains this character, so splitting can't cut an item in two.
    /// </summary>
    const char Separator = '|';
    /// <summary>
    /// Stands for null in the encoded list; a real text with this content would come back as null.
    /// </summary>
    const string Missing = "__null__";

    public static string ToStringRepresentation(params IEnumerable<string?> items) =>
        string.Join(Separator, items.Select(item => Convert.ToBase64String(Encoding.UTF8.GetBytes(item ?? Missing))));

    /// <exception cref="FormatException">The text isn't valid Base64.</exception>
    public static string?[] ToObjectsFromStringRepresentation(string text) =>
        Array.ConvertAll(text.Split(Separator), Decode);

    /// <summary>
    /// Text that isn't a number and numbers that ErrorCode doesn't define both become UnknownError.
    /// </summary>
    public static ErrorCode ToErrorCodeFromString(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int code) && Enum.IsDefined((ErrorCode)code)
            ? (ErrorCode)code
            : ErrorCode.UnknownError;

    static string? Decode(string part)
    {
        string item = Encoding.UTF8.GetString(Convert.FromBase64String(part));
        return item == Missing ? null : item;
    }

    internal static bool ToBool(string? text) => string.Equals(text, "True", StringComparison.OrdinalIgnoreCase);
}
